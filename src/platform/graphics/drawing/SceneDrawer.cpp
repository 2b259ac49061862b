#include "platform/graphics/drawing/SceneDrawer.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/graphics/RendererList.h"
#include "platform/host/Clock.h"

#include <cmath>
#include <utility>

namespace Platform {
namespace {

constexpr int ShadowResolution = 3072;
constexpr double TimeWrapSeconds = 3600; // keeps the shaders' clock exact

const PropertyId Time = PropertyIdOf("_Time");
const PropertyId MaskMap = PropertyIdOf("_MaskMap");
const PropertyId SunDirection = PropertyIdOf("_SunDirection");

} // namespace

SceneDrawer::SceneDrawer(Graphics& graphics)
    : _graphics(graphics),
      _batches(_shaders, graphics.Batches()),
      _shadows(graphics.Globals().GetVector(SunDirection), ShadowResolution)
{
}

void SceneDrawer::SceneryChanged(const Bounds& world, bool darkensCorners)
{
    _shadows.Invalidate(world);
    if (darkensCorners)
        _corners.Heights().Invalidate(world);
}

void SceneDrawer::Begin(const Camera& camera)
{
    _graphics.Globals().SetFloat(Time, static_cast<float>(std::fmod(FrameTime().ScaledTotal, TimeWrapSeconds)));
    _graphics.Renderers().PrepareFor(camera);

    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void SceneDrawer::End()
{
    for (const GLenum feature : {GL_DEPTH_TEST, GL_CULL_FACE, GL_BLEND})
        glDisable(feature);
    glBindVertexArray(0);
}

void SceneDrawer::DrawIntoTarget(const Camera& camera)
{
    Begin(camera);
    camera.Target->Begin(camera.Background);
    const DrawView view{.WorldToClip = camera.WorldToClip(),
        .Globals = &_graphics.Globals(),
        .Options = {.HasShadows = false},
        .LayerMask = camera.CullingMask};
    DrawThrough(Frustum::Of(view.WorldToClip), view);
    End();
}

void SceneDrawer::WarmUp(const ShaderSource& shader, std::span<const std::string> keywords)
{
    const ShaderOptions onMap{.HasSoftShadow = _graphics.QualityLevel() >= 2, .HasNightMask = true};
    _shaders.VariantOf(shader, keywords, onMap);
    if (shader.Fragment == LitFragment) {
        ShaderOptions dissolving = onMap;
        dissolving.Dissolves = true;
        _shaders.VariantOf(shader, keywords, dissolving);
    }
    if (shader.CastsShadow) {
        ShaderOptions batched = onMap;
        batched.IsBatched = true;
        _shaders.VariantOf(shader, keywords, batched);
        for (const bool isBatched : {false, true})
            _shaders.VariantOf(ShadowCasterShader, keywords, {.IsBatched = isBatched, .HasShadows = false});
    }
}

void SceneDrawer::Draw(const Camera& camera)
{
    Begin(camera);
    UpdateShadows(camera.CullingMask);

    const PropertyValues& globals = _graphics.Globals();
    const int quality = _graphics.QualityLevel();
    const DrawView view{.WorldToClip = camera.WorldToClip(),
        .WorldToShadow = _shadows.WorldToMap(),
        .Globals = &globals,
        .Options = {.HasSoftShadow = quality >= 2, .HasNightMask = globals.GetTexture(MaskMap) != nullptr},
        .LayerMask = camera.CullingMask};
    _target.Begin(_graphics.ScreenSize(), /*hasSmoothEdges=*/quality >= 1, camera.Background);
    _shadows.Bind(ShaderVariant::ShadowMapUnit);
    _corners.Bind(ShaderVariant::CornerShadeUnit);
    DrawThrough(Frustum::Of(view.WorldToClip), view);
    End();
    _target.End();
}

void SceneDrawer::UpdateShadows(int layerMask)
{
    if (std::exchange(_shadowedLayers, layerMask) != layerMask) {
        _shadows.InvalidateAll();
        _corners.Heights().InvalidateAll();
    }
    while (RedrawAPatch(_shadows, {.LayerMask = layerMask})) { }
    while (RedrawAPatch(_corners.Heights(), {.LayerMask = layerMask, .ShowsWhatMoves = false}))
        _corners.Update();
}

bool SceneDrawer::RedrawAPatch(HeightMap& map, DrawView view)
{
    const std::optional<Frustum> outdated = map.BeginRedraw();
    if (!outdated)
        return false;
    view.WorldToClip = map.WorldToMap();
    view.Globals = &_graphics.Globals();
    view.IsShadowPass = true;
    DrawThrough(*outdated, view);
    map.EndRedraw();
    return true;
}

void SceneDrawer::DrawThrough(const Frustum& frustum, const DrawView& view)
{
    glBindVertexArray(_vertexArray.Get());
    _renderers.Collect(_graphics.Renderers().All(), frustum, view);
    _batches.Collect(frustum, view);

    // People and vehicles first: the floors behind them then needn't be shaded.
    _renderers.Draw(view, /*opaque=*/true);
    _batches.Draw(view, /*opaque=*/true);
    _batches.Draw(view, /*opaque=*/false);
    _renderers.Draw(view, /*opaque=*/false);
    glDepthMask(GL_TRUE);
}

} // namespace Platform
