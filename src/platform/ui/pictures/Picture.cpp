/*
 * Draws a sprite as one quad, as nine slices or as up to four shifted pieces, or a plain quad if
 * there is no sprite. `Draw` picks the way and sets the ink once; the sprite's pieces then all
 * pass through `DrawFilled`, which cuts them at one common fill line. The fill amount has no
 * effect on the plain quad.
 */
#include "platform/ui/pictures/Picture.h"

#include "platform/ui/drawing/UiBatch.h"

#include <algorithm>

namespace Platform {

namespace {

constexpr float LeastFill = 0.001f;

Rect FittedInto(const Rect& area, Vec2 shape)
{
    // The smaller scale wins: a shape of 50 by 50 in 200 by 100 has scales 4 and 2, and becomes
    // 100 by 100.
    const Vec2 scales = area.Size() / shape;
    const Vec2 half = shape * std::min(scales.x, scales.y) * 0.5f;
    return {area.Centre() - half, area.Centre() + half};
}

/// The part of `whole` that lies between two shares of it.
Rect PartOf(const Rect& whole, Vec2 from, Vec2 to)
{
    return {glm::mix(whole.Min, whole.Max, from), glm::mix(whole.Min, whole.Max, to)};
}

} // namespace

float Picture::PreferredLength(UiAxis axis, float) const
{
    const Sprite* sprite = ShownSprite();
    return sprite ? sprite->Size[axis] : 0;
}

void Picture::Draw(UiBatch& batch, const Rect& area) const
{
    const Sprite* sprite = ShownSprite();
    if (IsEmpty(area) || (sprite && FillAmount() < LeastFill))
        return;
    if (!sprite) {
        batch.UsePlain(ShownColour());
        batch.AddQuad(area, {{0, 0}, {1, 1}});
        return;
    }

    batch.UseSprite(*sprite, ShownColour());
    if (sprite->HasBorder())
        DrawSliced(batch, *sprite, area);
    else
        DrawShifted(batch, *sprite, KeepAspect ? FittedInto(area, sprite->Size) : area);
}

void Picture::DrawSliced(UiBatch& batch, const Sprite& sprite, const Rect& area) const
{
    // Borders that don't fit shrink on both axes alike, so that round corners stay round.
    const Vec2 room = area.Size() / (sprite.LowBorder + sprite.HighBorder);
    // With `Corner` 8 and a left border of 16 the scale is 0.5, unless the room allows less. An
    // axis without borders divides by zero, which gives infinity and so sets no limit.
    const float scale = std::min({Corner ? *Corner / sprite.LowBorder.x : 1, room.x, room.y});

    // Each stop belongs to the texel line at the same place in `texels`. Where the borders take up
    // the whole area, the middle is empty and `DrawFilled` drops it.
    const Vec2 stops[] = {
        area.Min, area.Min + sprite.LowBorder * scale, area.Max - sprite.HighBorder * scale, area.Max};
    const Vec2 texels[] = {sprite.Texels.Min, sprite.InnerTexels.Min, sprite.InnerTexels.Max, sprite.Texels.Max};

    for (int column = 0; column < 3; ++column) {
        for (int row = 0; row < 3; ++row) {
            const auto cell = [&](const Vec2(&lines)[4]) {
                return Rect{{lines[column].x, lines[row].y}, {lines[column + 1].x, lines[row + 1].y}};
            };
            if (FillCentre || column != 1 || row != 1)
                DrawFilled(batch, cell(stops), cell(texels), area);
        }
    }
}

// A sprite shares its sheet with others and can't repeat, so a shifted one is drawn as up to four pieces.
void Picture::DrawShifted(UiBatch& batch, const Sprite& sprite, const Rect& area) const
{
    const Vec2 shift = glm::fract(TextureOffset);
    // The cut lies where the sprite wraps. A shift of 0.25 shows texels 0.25 to 1 on the first
    // 0.75 of the area, and 0 to 0.25 on the rest. `fract` turns -0.25 into 0.75, so negative
    // offsets work too.
    const Vec2 stops[] = {{0, 0}, 1.0f - shift, {1, 1}};
    for (int column = 0; column < (shift.x > 0 ? 2 : 1); ++column) {
        for (int row = 0; row < (shift.y > 0 ? 2 : 1); ++row) {
            const Vec2 from(stops[column].x, stops[row].y);
            const Vec2 to(stops[column + 1].x, stops[row + 1].y);
            const Vec2 wrap = shift - Vec2(column, row);
            DrawFilled(batch, PartOf(area, from, to), PartOf(sprite.Texels, from + wrap, to + wrap), area);
        }
    }
}

void Picture::DrawFilled(UiBatch& batch, Rect quad, Rect texels, const Rect& whole) const
{
    // Also keeps the division by the quad's size below from dividing by zero.
    if (IsEmpty(quad))
        return;

    if (FillAmount() < 1) {
        const UiAxis axis = Direction == FillDirection::Right || Direction == FillDirection::Left ? Across : Upright;
        const bool growsUp = Direction == FillDirection::Right || Direction == FillDirection::Up;
        // The line is measured on the whole picture, not on the piece. Half filled to the right, 0
        // to 300 is cut at 150: a slice from 100 to 200 keeps half, one from 200 to 300 goes.
        const float cut = glm::mix(whole.Min[axis], whole.Max[axis], growsUp ? FillAmount() : 1 - FillAmount());
        const float share = Clamp01((cut - quad.Min[axis]) / quad.Size()[axis]);
        if (share == (growsUp ? 0 : 1))
            return;
        // Quad and texels are cut by the same share, so the picture is uncovered rather than
        // squashed.
        for (Rect* rect : {&quad, &texels})
            (growsUp ? rect->Max : rect->Min)[axis] = glm::mix(rect->Min[axis], rect->Max[axis], share);
    }
    batch.AddQuad(quad, texels);
}

} // namespace Platform
