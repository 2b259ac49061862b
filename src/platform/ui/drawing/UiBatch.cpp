/*
 * Turns the items of the draw list into one run of vertices, four to a quad, and a list of calls
 * that split this run. `Build` points `_item` at one item at a time and lets its graphic call
 * back: first a `Use` method, which sets the ink and may open a call, then the methods that add
 * quads in that ink. Since these read `_item`, they work only while `Build` runs.
 */
#include "platform/ui/drawing/UiBatch.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/UiGraphic.h"
#include "platform/ui/pictures/Sprite.h"

namespace Platform {

namespace {

uint8_t ToByte(float share)
{
    return static_cast<uint8_t>(Clamp01(share) * 255 + 0.5f);
}

} // namespace

void UiBatch::Build(std::span<const DrawList::Item> items)
{
    _quadCount = 0;
    _calls.clear();
    for (const DrawList::Item& item : items) {
        // An alpha that rounds to byte 0 can't be seen: 0.001 gives 0 and is skipped, 0.002 gives
        // 1 and is drawn.
        const UiGraphic* graphic = IfOn(item.Rect->OwnParts().Graphic);
        if (!graphic || ToByte(item.Around.Alpha * graphic->ShownColour().A) == 0 || IsEmpty(item.Around.Clip))
            continue;
        _item = &item;
        const size_t firstQuad = _quadCount;
        graphic->Draw(*this, item.Rect->PlacedRect());
        if (const Gradient* gradient = graphic->Object().Get<Gradient>(); gradient && gradient->IsSwitchedOn())
            Tint(firstQuad, *gradient);
    }
    _item = nullptr;
}

void UiBatch::Tint(size_t firstQuad, const Gradient& gradient)
{
    const Rect area = _item->Rect->PlacedRect();
    for (Vertex& vertex : std::span(_vertices).subspan(firstQuad * 4, (_quadCount - firstQuad) * 4)) {
        // The vertices are already in pixels, so each is mapped back to find its height as a share
        // of the rect, 0 at `Min.y`.
        const Colour tint = gradient.At((_item->Map.ToLocal(vertex.Pixel).y - area.Min.y) / area.Size().y);
        for (uint8_t* channel = vertex.Look.Colour; const float share : {tint.R, tint.G, tint.B, tint.A}) {
            *channel = ToByte(share * *channel / 255);
            ++channel;
        }
    }
}

void UiBatch::UseSprite(const Sprite& sprite, const Colour& colour)
{
    Use(Paint::Sprite, colour, &sprite.Sheet());
}

void UiBatch::UseGlyphs(const Colour& colour, float edge, float sharpness)
{
    Use(Paint::Glyph, colour);
    // `Use` sets both fields to 0, so they have to follow it.
    _ink.Edge = ToByte(edge);
    _ink.Sharpness = sharpness;
}

void UiBatch::Use(Paint paint, const Colour& colour, SpriteSheet* sheet)
{
    const DrawList::Surroundings& around = _item->Around;
    _ink = {{ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A * around.Alpha)}, paint,
        ToByte(around.Grey), 0, 0};

    // Sheet A, glyphs, then A again stay one call; A then B make two. A call begun without a sheet
    // takes on the first one that comes along.
    Call* last = _calls.empty() ? nullptr : &_calls.back();
    if (!last || last->Clip != around.Clip || (sheet && last->Sheet && last->Sheet != sheet))
        _calls.push_back({sheet, around.Clip, _quadCount});
    else if (sheet)
        last->Sheet = sheet;
}

void UiBatch::AddTurnedQuad(Vec2 centre, Vec2 size, float degrees, const Rect& texels)
{
    const ScreenMap& map = _item->Map;
    const float sine = std::sin(glm::radians(degrees));
    const float cosine = std::cos(glm::radians(degrees));
    // The turned axes start from the centre's pixel, hence a quad around zero. At 90 degrees the x
    // axis becomes the old y axis.
    AddQuad({map.ToPixel(centre), map.XAxis * cosine + map.YAxis * sine, map.YAxis * cosine - map.XAxis * sine},
        {size * -0.5f, size * 0.5f}, texels);
}

void UiBatch::AddQuad(const ScreenMap& map, const Rect& quad, const Rect& texels)
{
    if (_vertices.size() < (_quadCount + 1) * 4)
        _vertices.resize(std::max<size_t>(4096, _vertices.size() * 2));

    // Taken after the resize, which may move the vertices. The corners go round the rim, as the
    // painter's indices expect.
    Vertex* corner = &_vertices[_quadCount++ * 4];
    corner[0] = {map.ToPixel(quad.Min), texels.Min, _ink};
    corner[1] = {map.ToPixel({quad.Min.x, quad.Max.y}), {texels.Min.x, texels.Max.y}, _ink};
    corner[2] = {map.ToPixel(quad.Max), texels.Max, _ink};
    corner[3] = {map.ToPixel({quad.Max.x, quad.Min.y}), {texels.Max.x, texels.Min.y}, _ink};
}

} // namespace Platform
