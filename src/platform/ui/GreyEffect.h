#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

/// Drains the colour of the pictures and labels at and below its rect, while it is switched on.
class GreyEffect final : public UiElement {
public:
    float Factor = 0; // 1 is all grey

    template <class F> void Fields(F& f) { FIELDS(f, Factor); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Grey = this; }
};

} // namespace Platform
