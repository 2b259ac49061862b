#pragma once

#include "platform/content/Asset.h"
#include "platform/scene/Component.h"
#include "rendering/skinned/FastSkinMeshStateHandle.h"
#include "rendering/skinned/SkeletalMeshAsset.h"

namespace Platform {
class MeshRenderer;
}

namespace Vornet {

class SkeletonAsset;

/// Makes its object an animated character: `"FastSkinMesh": { "SkeletalMeshAsset": "models/people/traveller" }`.
/// It keeps one child, named "ExportBone", on each exported bone. Once enabled it animates until it is destroyed.
class FastSkinMesh : public Platform::Component {
public:
    FastSkinMeshStateHandle Handle; // valid from the first enabling on
    bool IgnoreGlobalLod = false;

    template <class F> void Fields(F& f)
    {
        f("SkeletalMeshAsset", _skeletalMeshAsset);
        f("LodIndex", _lodIndex);
        f("RenderMode", _renderMode);
        f("EnableGpuInstancing", _enableGpuInstancing);
        FIELDS(f, IgnoreGlobalLod);
    }

    Vornet::SkeletalMeshAsset* SkeletalMeshAsset() const;
    SkeletonAsset* Skeleton() const;
    /// Leaves the new model standing still until the component is next enabled.
    void SetSkeletalMeshAsset(Vornet::SkeletalMeshAsset* asset);

    int LodIndex() const { return _lodIndex; }
    void SetLodIndex(int lodIndex);
    FastSkinRenderMode RenderMode() const { return _renderMode; }
    void SetRenderMode(FastSkinRenderMode mode);
    bool EnableGpuInstancing() const { return _enableGpuInstancing; }
    void SetEnableGpuInstancing(bool enable);
    bool UseUnscaledTime() const { return Handle.UseUnscaledTime(); }
    void SetUseUnscaledTime(bool use) const { Handle.SetUseUnscaledTime(use); }

    /// For a model that marks these parts. It costs no draw call.
    void SetOwnColours(const Platform::Colour& skin, const Platform::Colour& hair, const Platform::Colour& shirt) const;

    int ExportBoneTransformCount() const { return static_cast<int>(_exportBoneTransformList.size()); }
    Platform::SceneObject* GetExportBoneTransformByIndex(int index) const; // in the order of exporting
    Platform::SceneObject* GetExportBoneTransform(int skeletonBoneIndex) const;
    Platform::SceneObject* FindExportBoneTransform(std::string_view boneName) const;

protected:
    void Created() override;
    void Enabled() override;
    void Destroyed() override;

private:
    void UpdateMesh();
    void DestroyHandle();

    Platform::AssetLink<Vornet::SkeletalMeshAsset> _skeletalMeshAsset;
    int _lodIndex = 0;
    FastSkinRenderMode _renderMode = FastSkinRenderMode::GpuSkinning;
    bool _enableGpuInstancing = true;
    Platform::Link<Platform::MeshRenderer> _meshRenderer;
    std::vector<Platform::Link<Platform::SceneObject>> _exportBoneTransformList;
};

} // namespace Vornet
