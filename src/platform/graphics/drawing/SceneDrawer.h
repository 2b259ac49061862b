#pragma once

#include "platform/graphics/drawing/BatchDrawer.h"
#include "platform/graphics/drawing/CornerShade.h"
#include "platform/graphics/drawing/RendererDrawer.h"
#include "platform/graphics/drawing/SceneTarget.h"

namespace Platform {

class Camera;
class Graphics;

/// Draws what a camera sees onto the screen: the shadows where they are outdated, then opaque and transparent things.
class SceneDrawer {
public:
    explicit SceneDrawer(Graphics& graphics);

    void Draw(const Camera& camera);
    void DrawIntoTarget(const Camera& camera);
    void WarmUp(const ShaderSource& shader, std::span<const std::string> keywords);
    void SceneryChanged(const Bounds& world, bool darkensCorners);

private:
    void Begin(const Camera& camera);
    static void End();
    void UpdateShadows(int layerMask);
    bool RedrawAPatch(HeightMap& map, DrawView view); // false: it is up to date
    void DrawThrough(const Frustum& frustum, const DrawView& view);

    Graphics& _graphics;
    ShaderCache _shaders;
    RendererDrawer _renderers{_shaders};
    BatchDrawer _batches;
    HeightMap _shadows;
    CornerShade _corners;
    int _shadowedLayers = -1;
    SceneTarget _target;
    GlName _vertexArray{GlName::Kind::VertexArray};
};

} // namespace Platform
