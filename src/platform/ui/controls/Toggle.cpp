#include "platform/ui/controls/Toggle.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"

namespace Platform {

void Toggle::SetValue(bool value)
{
    if (value == _value)
        return;
    SetValueWithoutTelling(value);
    Changed.Call(value);
}

void Toggle::SetValueWithoutTelling(bool value)
{
    _value = value;
    if (Picture* picture = Object().Get<Picture>())
        picture->SetOverrideSprite(value ? _onSprite.Get() : nullptr);
}

void Toggle::PointerClicked()
{
    if (TakesInput())
        SetValue(!_value);
}

} // namespace Platform
