#pragma once

#include "platform/ui/Handlers.h"
#include "platform/ui/UiElement.h"

namespace Platform {

/// Shows a value within a range by how far `FillRect` reaches from the left. It can't be dragged.
/// A picture on that rect is filled, so that it ends in a straight cut; any other rect is narrowed.
class Slider final : public UiElement {
public:
    float Min = 0;
    float Max = 1;
    Link<UiRect> FillRect;

    Handlers<float> Changed;

    float Value() const { return _value; }
    void SetValue(float value); // clamped to the range; not-a-number is `Min`

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Min, Max);
        f("Value", _value);
        FIELDS(f, FillRect);
    }

protected:
    void Enabled() override { Show(); }

private:
    void Show();

    float _value = 0;
};

} // namespace Platform
