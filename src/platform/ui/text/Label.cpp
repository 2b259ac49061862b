/*
 * Measures and draws a text, laying it out only when someone asks. Setters that affect the shaping
 * merely clear a flag; Shaped then shapes the text again, and FittedTo breaks it for a width,
 * shrinking it if allowed. Draw paints up to three coats from back to front, each a pass over the
 * same layout that takes its glyphs from the atlas.
 */
#include "platform/ui/text/Label.h"

#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/text/GlyphAtlas.h"

#include <algorithm>
#include <limits>

namespace Platform {

namespace {

constexpr Colour InkColour{0x24 / 255.0f, 0x1B / 255.0f, 0x38 / 255.0f, 1};
// 8 / 64 = 0.125 em, the unit in which the coats' offsets and dilations are turned into lengths.
constexpr float ReachInEms = static_cast<float>(GlyphImage::Reach) / GlyphImage::TexelsPerEm;

/// One drawing of all glyphs: the underlay, the outline or the face. Lengths as in `TextStyle`.
struct Coat {
    Colour Tint;
    bool FollowsTags = false;
    float Dilate = 0;
    float Softness = 0;
    Vec2 Offset{0};
};

void DrawCoat(UiBatch& batch, const TextLayout& layout, const Rect& area, Vec2 alignment, const Coat& coat)
{
    GlyphAtlas& atlas = GlyphAtlas::Get();
    // The alignment shares out the free height: with 100 units for a text 60 high, 0.5 leaves 20
    // above it and 1 leaves none. A text that is too high sticks out by the same shares.
    const float top = area.Max.y - (area.Size().y - layout.Height()) * (1 - alignment.y);
    // The glyph for which the batch was last set up. Only a change of size, face or tag colour
    // sets it up again.
    const TextLayout::Glyph* inked = nullptr;

    for (const TextLayout::Line& line : layout.Lines()) {
        Vec2 pen(area.Min.x + (area.Size().x - line.Width) * alignment.x, top - line.Baseline);
        for (const TextLayout::Glyph& glyph : layout.Glyphs().subspan(line.First, line.End - line.First)) {
            const float size = glyph.Size * layout.Scale();
            const Vec2 origin = pen + glyph.Offset * layout.Scale() + coat.Offset * size * ReachInEms;
            // Moves on before the glyph is looked up, so that one that isn't drawn yet still keeps
            // its room.
            pen.x += glyph.Advance * layout.Scale();
            const GlyphAtlas::Place* place = glyph.IsSpace ? nullptr : atlas.Find(*glyph.Face, glyph.Index);
            if (!place)
                continue;

            if (!inked || inked->Size != glyph.Size || inked->Face != glyph.Face
                || inked->TagColour != glyph.TagColour) {
                inked = &glyph;
                Colour colour = coat.FollowsTags ? glyph.TagColour.value_or(coat.Tint) : coat.Tint;
                // A tag's colour replaces the tint, but the coat's alpha still counts, so tagged
                // words fade with the label.
                colour.A *= coat.FollowsTags && glyph.TagColour ? coat.Tint.A : 1;
                const float reachInPixels = size * ReachInEms * batch.PixelsPerUnit();
                // The field is 0.5 on the outline, and a dilation of 1 moves the edge to 0, the
                // full reach outside. From 0 to 1 the field spans twice the reach: 16 pixels when
                // that is 8, which a softness of 0.5 lowers to 16 / 5 = 3.2.
                batch.UseGlyphs(colour, 0.5f - 0.5f * (coat.Dilate + glyph.Thickening),
                    2 * reachInPixels / (1 + coat.Softness * reachInPixels));
            }
            batch.AddQuad({origin + place->Ems.Min * size, origin + place->Ems.Max * size}, place->Texels);
        }
    }
}

} // namespace

Label::Label()
{
    SetColour(InkColour);
}

void Label::SetText(std::string_view text)
{
    if (text == _text)
        return;
    _text = text;
    _isShaped = false;
}

void Label::SetSize(float size)
{
    // `&=` can only clear the flag, so setting the same size neither forces a new shaping nor
    // hides an earlier change.
    _isShaped &= size == _size;
    _size = size;
}

void Label::SetFont(Font* font)
{
    _isShaped &= font == _font.Get();
    _font = font;
}

void Label::SetTags(bool on)
{
    _isShaped &= on == _hasTags;
    _hasTags = on;
}

float Label::PreferredWidth() const
{
    return Shaped().UnbrokenWidth();
}

float Label::PreferredHeight() const
{
    return FittedTo(OwnRect().Width()).Height();
}

int Label::LineCount() const
{
    return static_cast<int>(FittedTo(OwnRect().Width()).Lines().size());
}

float Label::PreferredLength(UiAxis axis, float width) const
{
    return axis == Across ? PreferredWidth() : FittedTo(width).Height();
}

void Label::Draw(UiBatch& batch, const Rect& area) const
{
    // Asking for the layout in each coat is cheap, as a repeated width and scale leave the lines
    // as they are.
    const auto draw = [&](const Coat& coat) { DrawCoat(batch, FittedTo(area.Size().x), area, ShareOf(Align), coat); };
    Colour effect = _style.EffectColor;
    effect.A *= ShownColour().A;

    // Outline and underlay are grown versions of the whole glyph, so they must be drawn before the
    // face that covers their middle.
    const float outer = _style.FaceDilate + _style.OutlineWidth;
    if (_style.HasUnderlay())
        draw({effect, false, outer + _style.UnderlayDilate, _style.UnderlaySoftness,
            {_style.UnderlayOffsetX, _style.UnderlayOffsetY}});
    if (_style.OutlineWidth > 0)
        draw({effect, false, outer});
    draw({ShownColour(), true, _style.FaceDilate});
}

const TextLayout& Label::Shaped() const
{
    if (!_isShaped)
        _layout.Shape(_text, {_font ? *_font : Font::Main(), _isBold, _size, _hasTags});
    _isShaped = true;
    return _layout;
}

const TextLayout& Label::FittedTo(float width) const
{
    // For a text 400 wide at size 36 with a smallest size of 18, a width of 300 gives a scale of
    // 0.75. A width of 100 stops at 0.5, where the text is still 200 wide and wraps if it may.
    const float needed = Shaped().UnbrokenWidth();
    const bool shrinks = needed > width && SmallestSize > 0 && SmallestSize < _size;
    _layout.Break(Wrap && needed > width ? std::max(width, 0.0f) : std::numeric_limits<float>::infinity(),
        shrinks ? std::max(width / needed, SmallestSize / _size) : 1);
    // This is the label's one layout: a later call with another width changes what the reference
    // shows.
    return _layout;
}

} // namespace Platform
