#include "ui/widgets/SliderEffectScaleY.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Slider.h"

namespace Vornet {

using namespace Platform;

void SliderEffectScaleY::Created()
{
    Component::Created();
    if (Slider* slider = Object().Get<Slider>())
        slider->Changed.Add([this](float) { ApplyScale(); });
}

void SliderEffectScaleY::ApplyScale() const
{
    const Slider* slider = Object().Get<Slider>();
    if (!slider)
        return;
    SceneObject& fill = slider->FillRect->Object();
    fill.SetLocalScale({fill.LocalScale().x, ScaleCurve.Evaluate(slider->Value()), fill.LocalScale().z});
}

} // namespace Vornet
