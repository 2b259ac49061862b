#pragma once

#include "platform/ui/DrawList.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Platform {

class Gradient;
class Sprite;
class SpriteSheet;

/// The quads of all canvases, in pixels. Pictures, plain quads and glyphs share one shader, so a new draw call is only
/// needed for another sprite sheet or another mask.
class UiBatch {
public:
    enum class Paint : uint8_t { Plain = 0, Sprite = 128, Glyph = 255 };

    /// How a quad is coloured. Glyphs turn from clear to solid at `Edge` of their field, the faster the sharper.
    struct Ink {
        uint8_t Colour[4];
        Paint Kind;
        uint8_t Grey;
        uint8_t Edge;
        float Sharpness;
    };

    struct Vertex {
        Vec2 Pixel;
        Vec2 Texel;
        Ink Look;
    };

    struct Call {
        SpriteSheet* Sheet; // none: it shows no sprite
        Rect Clip;
        size_t FirstQuad;
    };

    void Build(std::span<const DrawList::Item> items);

    std::span<const Vertex> Vertices() const { return {_vertices.data(), _quadCount * 4}; }
    std::span<const Call> Calls() const { return _calls; }
    size_t QuadCount() const { return _quadCount; }

    // For graphics: choose what to paint with, then add quads in local space.
    void UsePlain(const Colour& colour) { Use(Paint::Plain, colour); }
    void UseSprite(const Sprite& sprite, const Colour& colour);
    void UseGlyphs(const Colour& colour, float edge, float sharpness);
    void AddQuad(const Rect& quad, const Rect& texels) { AddQuad(_item->Map, quad, texels); }
    void AddTurnedQuad(Vec2 centre, Vec2 size, float degrees, const Rect& texels);
    float PixelsPerUnit() const { return glm::length(_item->Map.YAxis); }

private:
    void Use(Paint paint, const Colour& colour, SpriteSheet* sheet = nullptr);
    void AddQuad(const ScreenMap& map, const Rect& quad, const Rect& texels);
    void Tint(size_t firstQuad, const Gradient& gradient);

    std::vector<Vertex> _vertices; // only grows
    size_t _quadCount = 0;
    std::vector<Call> _calls;
    const DrawList::Item* _item = nullptr;
    Ink _ink{};
};

} // namespace Platform
