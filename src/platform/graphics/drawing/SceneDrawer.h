#pragma once

#include "platform/graphics/drawing/BatchDrawer.h"
#include "platform/graphics/drawing/RendererDrawer.h"
#include "platform/graphics/drawing/SceneTarget.h"
#include "platform/graphics/drawing/ShadowMap.h"

namespace Platform {

class Camera;
class Graphics;

/// Draws what a camera sees onto the screen: the shadow map where it is outdated, then opaque and transparent things.
class SceneDrawer {
public:
    explicit SceneDrawer(Graphics& graphics);

    void Draw(const Camera& camera);
    ShadowMap& Shadows() { return _shadows; }

private:
    void RedrawShadows(int layerMask);
    void DrawThrough(const Frustum& frustum, const DrawView& view);

    Graphics& _graphics;
    ShaderCache _shaders;
    RendererDrawer _renderers{_shaders};
    BatchDrawer _batches;
    ShadowMap _shadows;
    int _shadowedLayers = -1;
    SceneTarget _target;
    GlName _vertexArray{GlName::Kind::VertexArray};
};

} // namespace Platform
