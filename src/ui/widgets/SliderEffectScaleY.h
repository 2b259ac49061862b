#pragma once

#include "platform/core/Curve.h"
#include "platform/scene/Component.h"

namespace Vornet {

/// Makes the fill of the slider on its object thicker or thinner with the slider's value.
class SliderEffectScaleY final : public Platform::Component {
public:
    Platform::Curve ScaleCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};

    template <class F> void Fields(F& f) { FIELDS(f, ScaleCurve); }

protected:
    void Created() override;
    void Enabled() override { ApplyScale(); }

private:
    void ApplyScale() const;
};

} // namespace Vornet
