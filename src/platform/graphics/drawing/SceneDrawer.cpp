#include "platform/graphics/drawing/SceneDrawer.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/RendererList.h"
#include "platform/host/Clock.h"

#include <cmath>
#include <utility>

namespace Platform {
namespace {

constexpr int SmoothEdgeSamples = 4; // every device has as many
constexpr double TimeWrapSeconds = 3600; // keeps the shaders' clock exact

const PropertyId Time = PropertyIdOf("_Time");
const PropertyId MaskMap = PropertyIdOf("_MaskMap");
const PropertyId SunDirection = PropertyIdOf("_SunDirection");

} // namespace

SceneDrawer::SceneDrawer(Graphics& graphics)
    : _graphics(graphics), _batches(_shaders, graphics.Batches()), _shadows(graphics.Globals().GetVector(SunDirection))
{
}

void SceneDrawer::Draw(const Camera& camera)
{
    PropertyValues& globals = _graphics.Globals();
    globals.SetFloat(Time, static_cast<float>(std::fmod(FrameTime().ScaledTotal, TimeWrapSeconds)));
    _graphics.Renderers().PrepareFor(camera);

    glBindVertexArray(_vertexArray.Get());
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    RedrawShadows(camera.CullingMask);

    const int quality = _graphics.QualityLevel();
    const DrawView view{.WorldToClip = camera.WorldToClip(),
        .WorldToShadow = _shadows.WorldToShadow(),
        .Globals = &globals,
        .Options = {.HasSoftShadow = quality >= 2, .HasNightMask = globals.GetTexture(MaskMap) != nullptr},
        .LayerMask = camera.CullingMask};
    _target.Begin(_graphics.ScreenSize(), quality >= 1 ? SmoothEdgeSamples : 0, camera.Background);
    _shadows.Bind(ShaderVariant::ShadowMapUnit);
    DrawThrough(Frustum::Of(view.WorldToClip), view);

    for (const GLenum feature : {GL_DEPTH_TEST, GL_CULL_FACE, GL_BLEND})
        glDisable(feature);
    glBindVertexArray(0);
    _target.End();
}

void SceneDrawer::RedrawShadows(int layerMask)
{
    if (std::exchange(_shadowedLayers, layerMask) != layerMask)
        _shadows.InvalidateAll();
    const std::optional<Frustum> outdated = _shadows.BeginRedraw();
    if (!outdated)
        return;
    DrawThrough(*outdated,
        {.WorldToClip = _shadows.WorldToShadow(),
            .Globals = &_graphics.Globals(),
            .LayerMask = layerMask,
            .IsShadowPass = true});
    _shadows.EndRedraw();
}

void SceneDrawer::DrawThrough(const Frustum& frustum, const DrawView& view)
{
    _renderers.Collect(_graphics.Renderers().All(), frustum, view);
    _batches.Collect(frustum);

    // People and vehicles first: the floors behind them then needn't be shaded.
    _renderers.Draw(view, /*opaque=*/true);
    _batches.Draw(view, /*opaque=*/true);
    _batches.Draw(view, /*opaque=*/false);
    _renderers.Draw(view, /*opaque=*/false);
    glDepthMask(GL_TRUE);
}

} // namespace Platform
