/*
 * Lends out materials set up for a request, with a shelf for each distinct request. Recycle()
 * needs a request equal to the one given to Take(), or the material lands on another shelf. _made
 * owns the materials; shelves and borrowers hold plain pointers.
 */
#include "rendering/skinned/FastSkinMaterials.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Texture.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

FastSkinMaterials::FastSkinMaterials() = default;
FastSkinMaterials::~FastSkinMaterials() = default;

Material& FastSkinMaterials::Take(const SkinMaterialRequest& request)
{
    std::vector<Material*>& free = ShelfFor(request).Free;
    if (free.empty())
        free.push_back(&Make(request));

    Material& material = *free.back();
    // An instanced material stays on the shelf, so the next equal request gets the same one.
    if (!request.UseGpuInstancing)
        free.pop_back();
    return material;
}

void FastSkinMaterials::Recycle(const SkinMaterialRequest& request, Material& material)
{
    if (!request.UseGpuInstancing)
        ShelfFor(request).Free.push_back(&material);
}

FastSkinMaterials::Shelf& FastSkinMaterials::ShelfFor(const SkinMaterialRequest& request)
{
    const auto shelf = std::ranges::find(_shelves, request, &Shelf::Request);
    // Adding a shelf can move the others, so a returned reference holds only until the next call.
    return shelf != _shelves.end() ? *shelf : _shelves.emplace_back(request);
}

Material& FastSkinMaterials::Make(const SkinMaterialRequest& request)
{
    Material& material = *_made.emplace_back(request.MaterialAsset->Copy());
    material.EnableInstancing = request.UseGpuInstancing;
    material.SetTexture(
        PropertyIdOf("_AnimTexture"), request.AnimTexture ? request.AnimTexture.Get() : &Texture::White());
    material.SetKeyword("ENABLE_GPU_SKINNING", request.RenderMode == FastSkinRenderMode::GpuSkinning);
    material.SetKeyword("ENABLE_VERTEX_ANIMATION", request.RenderMode == FastSkinRenderMode::VertexAnimation);
    return material;
}

} // namespace Vornet
