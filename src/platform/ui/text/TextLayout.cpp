/*
 * Lays out a text in two stages, so that a new width doesn't need new shaping. Shape turns the
 * text into glyphs with their advances and finds the width without wrapping; Break then cuts the
 * glyphs into lines with EndOfLine and AddLine, and can be repeated for other widths and scales.
 * Glyphs keep their unscaled measures, and only the lines and the height include the scale.
 */
#include "platform/ui/text/TextLayout.h"

#include "platform/core/RunState.h"
#include "platform/ui/text/Font.h"
#include "platform/ui/text/MarkedText.h"
#include "platform/ui/text/Typeface.h"

#include <algorithm>
#include <limits>

namespace Platform {

namespace {

// In shares of the text's size.
constexpr float LineHeight = 1.25f;
constexpr float LineGap = 0.15f; // so that lines are 1.4 apart
constexpr float CapitalHeight = 0.7f; // capitals stand in the middle of their line

constexpr float Tolerance = 0.01f; // a text fits into a rect that was made as wide as itself

bool IsIdeographic(char32_t character)
{
    return character >= U'\u2E80' && character <= U'\uFFEF';
}

bool MayBreakBetween(char32_t before, char32_t after)
{
    constexpr std::u32string_view closing = U"，。、！？：；）」』》…,.!?:;)%";
    constexpr std::u32string_view opening = U"（「『《(";
    // Of several spaces only the last allows a break, so a wrapped line doesn't begin with one.
    if (before == U' ' || before == U'-')
        return after != U' ';
    // Ideographs need no space for a break, but closing marks may not begin a line and opening
    // marks may not end one.
    return (IsIdeographic(before) || IsIdeographic(after)) && after != U' ' && closing.find(after) == closing.npos
        && opening.find(before) == opening.npos;
}

} // namespace

void TextLayout::Shape(std::string_view text, const Look& look)
{
    // One reader is shared by the whole run, so its characters and marks hold only until the next
    // text is read.
    MarkedText& marked = RunState<MarkedText>();
    marked.Read(text, look.HasTags);
    const std::span<const uint32_t> characters = marked.Characters();

    _glyphs.clear();
    for (size_t first = 0, end = 0; first < characters.size(); first = end) {
        end = first + 1;
        if (characters[first] == U'\n') {
            // A line break is a glyph without a face, which is how Break and its helpers recognise
            // it.
            _glyphs.push_back({.Size = look.Size});
            continue;
        }
        const Font::Choice choice = look.Family.Choose(characters[first], look.IsBold);
        // A run ends at a line break or where another face is needed. Tags don't end it, as sizes
        // are applied to each glyph afterwards.
        while (end < characters.size() && characters[end] != U'\n'
            && look.Family.Choose(characters[end], look.IsBold).Face == choice.Face)
            ++end;

        for (const Typeface::ShapedGlyph& shaped : choice.Face->Shape(characters.subspan(first, end - first))) {
            // The typeface counts from the start of the run, the marks from the start of the text.
            const size_t at = first + shaped.Character;
            const MarkedText::Marks& marks = marked.MarksAt(at);
            const float size = marks.Size.value_or(look.Size);
            _glyphs.push_back(
                {choice.Face, shaped.Index, size, shaped.Advance * size, shaped.Offset * size, choice.Thickening,
                    marks.Tint, characters[at] == U' ', at > 0 && MayBreakBetween(characters[at - 1], characters[at])});
        }
    }

    _size = look.Size;
    // No width that a label asks for is negative, so the call below can't mistake the new glyphs
    // for ones already broken.
    _brokenAt = -1;
    Break(std::numeric_limits<float>::infinity(), 1);
    _unbrokenWidth = _lines.empty() ? 0 : std::ranges::max(_lines, {}, &Line::Width).Width;
}

void TextLayout::Break(float width, float scale)
{
    if (width == _brokenAt && scale == _scale)
        return;
    _brokenAt = width;
    _scale = scale;
    _lines.clear();
    _height = 0;

    for (size_t first = 0; first < _glyphs.size();) {
        // Advances are unscaled, so the width is scaled up instead: 300 at a scale of 0.75 leaves
        // room for 400.
        const size_t end = EndOfLine(first, (width + Tolerance) / scale);
        AddLine(first, end);
        // Steps over a line break, but not over the glyph at which a line was wrapped. A break at
        // the very end of the text adds no empty line.
        first = end < _glyphs.size() && !_glyphs[end].Face ? end + 1 : end;
    }
}

size_t TextLayout::EndOfLine(size_t first, float width) const
{
    size_t lastChance = first;
    float used = 0;
    for (size_t index = first; index < _glyphs.size(); ++index) {
        const Glyph& glyph = _glyphs[index];
        if (!glyph.Face)
            return index;
        if (glyph.MayBeginLine)
            lastChance = index;
        used += glyph.Advance;
        // Spaces may stick out over the edge. Each line takes at least one glyph, however narrow
        // the width, or Break would never end.
        if (used > width && !glyph.IsSpace && index > first)
            return lastChance > first ? lastChance : index; // a word that is longer than a line is cut
    }
    return _glyphs.size();
}

void TextLayout::AddLine(size_t first, size_t end)
{
    const bool isWrapped = end < _glyphs.size() && _glyphs[end].Face;
    // Spaces at a wrap don't count towards the width, which would shift centred lines. Those
    // before a written line break stay.
    while (isWrapped && end > first && _glyphs[end - 1].IsSpace)
        --end;

    float width = 0;
    // An empty line has no glyph to give its height, so it takes the text's own size.
    float size = first == end ? _size : 0;
    for (size_t index = first; index < end; ++index) {
        width += _glyphs[index].Advance;
        size = std::max(size, _glyphs[index].Size);
    }
    size *= _scale;

    // At size 36 the first line is 45 high with its baseline at 35.1. The second starts at 45 +
    // 5.4 = 50.4 and has its baseline at 85.5.
    const float top = _lines.empty() ? 0 : _height + size * LineGap;
    _lines.push_back({first, end, width * _scale, top + size * (LineHeight + CapitalHeight) / 2});
    _height = top + size * LineHeight;
}

} // namespace Platform
