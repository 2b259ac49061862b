#include "ui/pieces/TrackStop.h"

#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void TrackStop::Show(std::string_view text, bool isReached)
{
    const auto onceReached = [isReached](Colour colour) { return isReached ? std::optional(colour) : std::nullopt; };
    _rail->SetOverrideColour(onceReached(_reachedColour));
    _stop->SetOverrideColour(onceReached(_reachedColour));
    _value->SetOverrideColour(onceReached(Colour{}));
    _value->SetText(text);
}

} // namespace AppLogic
