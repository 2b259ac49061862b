#include "platform/graphics/RendererList.h"

#include "platform/core/Log.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Material.h"
#include "platform/scene/SceneObject.h"

#include <utility>

namespace Platform {
namespace {

bool Sees(const Camera& camera, const Renderer& renderer)
{
    const Bounds box = renderer.WorldBounds();
    return renderer.IsWorking() && camera.Shows(renderer.Object().Layer()) && !box.IsEmpty()
        && Frustum::Of(camera.WorldToClip()).Touches(box);
}

} // namespace

void RendererList::Add(Renderer& renderer)
{
    if (renderer._placeInList >= 0)
        return;
    renderer._placeInList = static_cast<int>(_renderers.size());
    _renderers.push_back(&renderer);
}

void RendererList::Remove(Renderer& renderer)
{
    if (renderer._placeInList < 0)
        return;
    _renderers.back()->_placeInList = renderer._placeInList;
    _renderers[std::exchange(renderer._placeInList, -1)] = _renderers.back();
    _renderers.pop_back();
    SetShadow(renderer, nullptr);
}

void RendererList::Watch(Renderer& renderer, std::function<void(bool)> listener)
{
    _watchers.push_back({renderer, std::move(listener)});
}

void RendererList::TellWatchers(const Camera* camera)
{
    std::erase_if(_watchers, [](const Watcher& watcher) { return !watcher.Target; });
    for (size_t index = 0; index < _watchers.size(); ++index) { // a listener may add another
        Watcher& watcher = _watchers[index];
        const bool isVisible = camera && watcher.Target && Sees(*camera, *watcher.Target);
        if (std::exchange(watcher.IsVisible, isVisible) != isVisible)
            Guarded("visibility", [listener = watcher.Listener, isVisible] { listener(isVisible); });
    }
}

void RendererList::PrepareFor(const Camera& camera)
{
    for (Renderer* renderer : _renderers) {
        renderer->PrepareFor(camera);
        if (!camera.IsMain)
            continue;
        const Material* material = renderer->SharedMaterial();
        const bool casts = renderer->CastsShadowNow() && material && material->Shader().CastsShadow
            && camera.Shows(renderer->Object().Layer());
        SetShadow(*renderer, casts ? renderer->SharedMesh() : nullptr);
    }
}

void RendererList::SetShadow(Renderer& renderer, const Mesh* mesh)
{
    Renderer::Shadow& shadow = renderer._shadow;
    if (mesh == shadow.Of && (!mesh || renderer.MeshToWorld() == shadow.ToWorld))
        return;

    Graphics::Current().SceneryChanged(shadow.Box, /*darkensCorners=*/!renderer.Moves);
    shadow = mesh ? Renderer::Shadow{mesh, renderer.MeshToWorld(), renderer.WorldBounds()} : Renderer::Shadow{};
    Graphics::Current().SceneryChanged(shadow.Box, /*darkensCorners=*/!renderer.Moves);
}

} // namespace Platform
