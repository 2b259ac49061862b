#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/drawing/ShaderCache.h"

namespace Platform {

class Mesh;
class Renderer;

/// Draws renderers; those with equal mesh and material in one call.
class RendererDrawer {
public:
    explicit RendererDrawer(ShaderCache& shaders) : _shaders(shaders) { }

    /// Picks and orders what the next draws show.
    void Collect(std::span<Renderer* const> renderers, const Frustum& frustum, const DrawView& view);

    /// Draws the opaque ones, or else all others from far to near.
    void Draw(const DrawView& view, bool opaque);

private:
    struct Item {
        Blending Blend;
        float Nearness; // 0 for what is opaque
        const Material* Look;
        Mesh* Shape;
        int SubMeshIndex;
        bool IsMirrored;
        bool IsDissolving;
        const Renderer* Source;

        bool SharesDrawWith(const Item& other) const;
    };

    void DrawTogether(std::span<const Item> items, DrawView view);

    ShaderCache& _shaders;
    std::vector<Item> _items;
    std::vector<Vec4> _instanceData;
    GlBuffer _instanceBuffer;
};

} // namespace Platform
