#pragma once

#include "platform/core/Math.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace Platform {

class Font;
class Typeface;

/// A text as glyphs with their advances, broken into lines.
class TextLayout {
public:
    struct Glyph {
        Typeface* Face = nullptr; // none: a line break
        uint32_t Index = 0;
        float Size = 0;
        float Advance = 0;
        Vec2 Offset{0};
        float Thickening = 0;
        std::optional<Colour> TagColour;
        bool IsSpace = false;
        bool MayBeginLine = false;
    };

    struct Line {
        size_t First = 0, End = 0;
        float Width = 0;
        float Baseline = 0; // down from the top of the text
    };

    struct Look {
        const Font& Family;
        bool IsBold;
        float Size;
        bool HasTags;
    };

    void Shape(std::string_view text, const Look& look);

    /// Scales the glyphs and breaks them into lines of at most `width`. Does nothing when asked the same again.
    void Break(float width, float scale);

    std::span<const Glyph> Glyphs() const { return _glyphs; }
    std::span<const Line> Lines() const { return _lines; }
    float UnbrokenWidth() const { return _unbrokenWidth; } // unscaled
    float Scale() const { return _scale; }
    float Height() const { return _height; }

private:
    size_t EndOfLine(size_t first, float width) const;
    void AddLine(size_t first, size_t end);

    std::vector<Glyph> _glyphs;
    std::vector<Line> _lines;
    float _size = 0;
    float _unbrokenWidth = 0;
    float _brokenAt = -1;
    float _scale = 1;
    float _height = 0;
};

} // namespace Platform
