#pragma once

#include "platform/core/Fields.h"
#include "platform/core/Math.h"

namespace Platform {

/// How letters are dressed. Lengths are shares of the reach of a glyph's distance field, an eighth of the text's size.
struct TextStyle {
    Colour EffectColor{0, 0, 0, 1}; // of outline and underlay
    float OutlineWidth = 0;
    float FaceDilate = 0;
    float UnderlayOffsetX = 0;
    float UnderlayOffsetY = 0;
    float UnderlayDilate = 0;
    float UnderlaySoftness = 0;

    bool HasUnderlay() const
    {
        return UnderlayOffsetX != 0 || UnderlayOffsetY != 0 || UnderlayDilate != 0 || UnderlaySoftness != 0;
    }

    template <class F> void Fields(F& f)
    {
        FIELDS(f, EffectColor, OutlineWidth, FaceDilate, UnderlayOffsetX, UnderlayOffsetY, UnderlayDilate,
            UnderlaySoftness);
    }
};

} // namespace Platform
