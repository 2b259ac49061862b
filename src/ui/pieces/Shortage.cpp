#include "ui/pieces/Shortage.h"

#include "platform/content/Assets.h"
#include "platform/host/Host.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void MarkShortage(Platform::Label& figure, bool isShort)
{
    figure.SetOverrideColour(isShort ? Platform::Host::Current().Assets().NamedColour("priceShort") : std::nullopt);
}

} // namespace AppLogic
