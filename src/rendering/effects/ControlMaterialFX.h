#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

namespace Vornet {

/// Gives the glow of its object's mesh or effect a colour, pulse and reach of its own, each time it is enabled.
class ControlMaterialFX final : public Platform::Component {
public:
    Platform::Colour LightColor{0, 0, 1, 1};
    float Breath_Rate = 1; // pulses a second
    float FadeDist = 0; // metres from the object at which the glow is gone; 0: it doesn't fade

    template <class F> void Fields(F& f) { FIELDS(f, LightColor, Breath_Rate, FadeDist); }

protected:
    void Enabled() override;
};

} // namespace Vornet
