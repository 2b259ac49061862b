#include "platform/ui/controls/Slider.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"

namespace Platform {

void Slider::SetValue(float value)
{
    const float before = _value;
    _value = value > Min ? std::min(value, Max) : Min;
    Show();
    if (_value != before)
        Changed.Call(_value);
}

void Slider::Show()
{
    const float share = Clamp01((_value - Min) / (Max - Min));
    if (Picture* picture = FillRect->Object().Get<Picture>())
        picture->SetFillAmount(share);
    else
        FillRect->SetAnchors({0, 0}, {share, 1});
}

} // namespace Platform
