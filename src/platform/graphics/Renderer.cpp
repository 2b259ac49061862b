/*
 * Answers which material, mesh and bounds a renderer has, and lists it for drawing only while it
 * is enabled and not batched. Each switch sets its own flag and leaves the decision to
 * `UpdateListing`, so their order doesn't matter.
 */
#include "platform/graphics/Renderer.h"

#include "platform/graphics/Graphics.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/RendererList.h"
#include "platform/scene/SceneObject.h"

namespace Platform {

Material* Renderer::SharedMaterial(int subMesh) const
{
    if (Materials.empty())
        return DefaultMaterial();
    // Sub-meshes beyond the last material share it: with two materials, sub-meshes 1, 2 and 3 get
    // the second.
    return Materials[std::min<size_t>(subMesh, Materials.size() - 1)].Get();
}

void Renderer::SetSharedMaterial(Material* material)
{
    // Given none, the list holds one empty link, so `SharedMaterial` answers none and not the
    // default.
    Materials.assign(1, material);
}

bool Renderer::IsDissolving() const
{
    static const PropertyId FadeAmount = PropertyIdOf("_FadeAmount");
    const Vec4* amount = Values.Find(FadeAmount);
    // The renderer's own amount wins, even at 1. Only the first material is asked, and an amount
    // set nowhere means no dissolving.
    if (const Material* material = SharedMaterial(); !amount && material)
        amount = material->Find(FadeAmount);
    return amount && amount->x < 1;
}

Material* Renderer::DefaultMaterial() const
{
    return &Material::Default();
}

Mat4 Renderer::MeshToWorld() const
{
    return Object().ToWorld();
}

Bounds Renderer::WorldBounds() const
{
    const Mesh* mesh = SharedMesh();
    return mesh ? mesh->LocalBounds().Transformed(MeshToWorld()) : Bounds{};
}

void Renderer::WatchVisibility(std::function<void(bool)> listener)
{
    Graphics::Current().Renderers().Watch(*this, std::move(listener));
}

void Renderer::SetBatched(bool isBatched)
{
    _isBatched = isBatched;
    UpdateListing();
}

void Renderer::Enabled()
{
    _isShown = true;
    UpdateListing();
}

void Renderer::Disabled()
{
    _isShown = false;
    UpdateListing();
}

void Renderer::UpdateListing()
{
    RendererList& list = Graphics::Current().Renderers();
    if (_isShown && !_isBatched)
        list.Add(*this);
    else
        list.Remove(*this);
}

Mesh* MeshRenderer::SharedMesh() const
{
    return _mesh.Get();
}

void MeshRenderer::SetSharedMesh(Mesh* mesh)
{
    _mesh = mesh;
}

} // namespace Platform
