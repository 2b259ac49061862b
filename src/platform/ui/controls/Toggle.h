#pragma once

#include "platform/ui/controls/Control.h"
#include "platform/ui/pictures/Sprite.h"

namespace Platform {

/// A switch that a click turns over. While it is on, the picture on its object shows `OnSprite`.
class Toggle final : public Control {
public:
    Handlers<bool> Changed;

    bool Value() const { return _value; }
    void SetValue(bool value);
    void SetValueWithoutTelling(bool value);

    void PointerClicked() override;

    template <class F> void Fields(F& f)
    {
        Control::Fields(f);
        f("Value", _value);
        f("OnSprite", _onSprite);
    }

protected:
    void Enabled() override { SetValueWithoutTelling(_value); }

private:
    bool _value = false;
    AssetLink<Sprite> _onSprite;
};

} // namespace Platform
