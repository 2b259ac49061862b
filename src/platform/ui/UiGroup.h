#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

/// Fades and switches everything at and below its rect.
class UiGroup final : public UiElement {
public:
    float Alpha = 1;
    bool TakesInput = true; // false: the controls below don't answer, but still keep touches from what lies behind
    bool BlocksTouches = true; // false: touches go through

    template <class F> void Fields(F& f) { FIELDS(f, Alpha, TakesInput, BlocksTouches); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Group = this; }
};

} // namespace Platform
