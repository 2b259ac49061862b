#pragma once

#include "platform/core/Text.h"

#include <cstdint>
#include <map>

namespace Platform {

/// A glyph as a distance field: 128 lies on its outline, and the values reach 0 and 255 at `Reach` from it.
struct GlyphImage {
    static constexpr int TexelsPerEm = 64;
    static constexpr int Reach = TexelsPerEm / 8;

    struct Box {
        int16_t Left = 0, Top = 0; // from the pen, y up
        uint16_t Width = 0, Height = 0;
    } Bounds;
    Bytes Field; // rows from the top

    /// Takes some milliseconds; safe on any thread. Empty when the glyph has no outline.
    static GlyphImage Draw(ByteView fontFile, uint32_t index);

    /// A file of glyphs is such pieces, one after the other.
    Bytes Pack(uint32_t index) const;
};

using GlyphImages = std::map<uint32_t, GlyphImage>;

GlyphImages UnpackGlyphs(ByteView packed); // as many as are whole

} // namespace Platform
