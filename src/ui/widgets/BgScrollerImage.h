#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "platform/ui/pictures/Picture.h"

namespace Vornet {

/// Scrolls the picture on its object without end.
class BgScrollerImage final : public Platform::Component {
public:
    Platform::Vec2 velocity{0.2f}; // picture sizes a second

    template <class F> void Fields(F& f) { FIELDS(f, velocity); }

protected:
    void Created() override;
    void Update() override;
    void Disabled() override;

private:
    Platform::Link<Platform::Picture> _image;
};

} // namespace Vornet
