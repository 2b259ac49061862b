#pragma once

#include "app/Prelude.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// One row's piece of the rail beside a track of rewards, with the level, day or rating that the row asks for.
class TrackStop final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _rail, _stop, _value, _reachedColour); }

    void Show(std::string_view text, bool isReached);

private:
    Link<Picture> _rail, _stop;
    Link<Label> _value;
    Colour _reachedColour;
};

} // namespace AppLogic
