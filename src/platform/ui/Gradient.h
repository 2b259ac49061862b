#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

/// Tints the picture or label on its object from one colour at the top to another at the bottom.
class Gradient final : public UiElement {
public:
    Colour Top, Bottom;
    float Offset = 0; // a share of the height: above 0 the top colour reaches further down

    /// `height` runs from 0 at the rect's lower edge to 1.
    Colour At(float height) const { return Blend(Bottom, Top, Clamp01(height + Offset)); }

    template <class F> void Fields(F& f) { FIELDS(f, Top, Bottom, Offset); }
};

} // namespace Platform
