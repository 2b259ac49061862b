#pragma once

#include "platform/core/Ref.h"
#include "rendering/skinned/FastSkinMeshStateHandle.h"

#include <memory>

namespace Platform {
class Material;
class Texture;
} // namespace Platform

namespace Vornet {

/// What a character needs of its material.
struct SkinMaterialRequest {
    Platform::Link<Platform::Material> MaterialAsset;
    Platform::Link<Platform::Texture> AnimTexture;
    FastSkinRenderMode RenderMode = FastSkinRenderMode::GpuSkinning;
    bool UseGpuInstancing = true;

    friend bool operator==(const SkinMaterialRequest&, const SkinMaterialRequest&) = default;
};

/// The materials of all characters. With instancing, equal requests share one material and are drawn together;
/// without, each character has one to itself until it gives it back.
class FastSkinMaterials {
public:
    FastSkinMaterials();
    ~FastSkinMaterials();

    Platform::Material& Take(const SkinMaterialRequest& request);
    void Recycle(const SkinMaterialRequest& request, Platform::Material& material);

private:
    struct Shelf {
        SkinMaterialRequest Request;
        std::vector<Platform::Material*> Free; // a shared material is never taken off
    };

    Shelf& ShelfFor(const SkinMaterialRequest& request);
    Platform::Material& Make(const SkinMaterialRequest& request);

    std::vector<Shelf> _shelves;
    std::vector<std::unique_ptr<Platform::Material>> _made;
};

} // namespace Vornet
