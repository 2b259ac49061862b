#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

/// Cuts the children to its rect, for drawing and for touches.
class Mask final : public UiElement {
public:
    Vec2 Overhang{0}; // how far beyond the sides, and beyond top and bottom, the children still show

    template <class F> void Fields(F& f) { FIELDS(f, Overhang); }

protected:
    void Join(UiRect::Parts& parts) override { parts.Cut = this; }
};

} // namespace Platform
