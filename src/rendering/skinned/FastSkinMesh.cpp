/*
 * Shows a skeletal model through an animation state or, without one, as a plain mesh in its bind
 * pose. Created() sets up the renderer and bind pose, then Enabled() makes the state if there is a
 * skeleton. Changes of level and instancing go to a valid handle, or else rebuild the bind pose.
 * _exportBoneTransformList follows the order of the skeleton's ExportBoneList, so an index found
 * in one serves the other.
 */
#include "rendering/skinned/FastSkinMesh.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "rendering/skinned/FastSkinMeshState.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkeletonAsset.h"

#include <cmath>

namespace Vornet {

using namespace Platform;

namespace {

/// As many as a float keeps exactly.
float PackedInto24Bits(const Colour& colour)
{
    const auto byte = [](float share) { return std::round(Clamp01(share) * 255); };
    // Red 1, green 0.5 and blue 0 become 255, 128 and 0, packed as 16744448. The largest result is
    // 16777215, one below 2 to the 24th.
    return (byte(colour.R) * 256 + byte(colour.G)) * 256 + byte(colour.B);
}

// Gives the place in ExportBoneList, not the bone's own number, or -1 without a skeleton or match.
// GetExportBoneTransformByIndex() turns -1 into null.
template <class Value, class Field> int ExportIndexOf(const SkeletonAsset* skeleton, const Value& value, Field field)
{
    if (!skeleton)
        return -1;
    const auto& bones = skeleton->ExportBoneList;
    const auto bone = std::ranges::find(bones, value, field);
    return bone == bones.end() ? -1 : static_cast<int>(bone - bones.begin());
}

} // namespace

SkeletalMeshAsset* FastSkinMesh::SkeletalMeshAsset() const
{
    return _skeletalMeshAsset.Get();
}

SkeletonAsset* FastSkinMesh::Skeleton() const
{
    return _skeletalMeshAsset ? _skeletalMeshAsset->Skeleton.Get() : nullptr;
}

void FastSkinMesh::SetSkeletalMeshAsset(Vornet::SkeletalMeshAsset* asset)
{
    // Setting the same asset again must not destroy the running state.
    if (asset == _skeletalMeshAsset.Get())
        return;
    _skeletalMeshAsset = asset;
    UpdateMesh();
}

void FastSkinMesh::SetLodIndex(int lodIndex)
{
    if (std::exchange(_lodIndex, lodIndex) == lodIndex)
        return;
    if (Handle.IsValid())
        Handle.SetLodIndex(lodIndex);
    else
        UpdateMesh();
}

void FastSkinMesh::SetRenderMode(FastSkinRenderMode mode)
{
    // Kept for the state that Enabled() makes later. The bind pose doesn't depend on it, so no
    // rebuild is needed.
    _renderMode = mode;
    Handle.SetRenderMode(mode);
}

void FastSkinMesh::SetEnableGpuInstancing(bool enable)
{
    _enableGpuInstancing = enable;
    if (Handle.IsValid())
        Handle.SetUseGpuInstancing(enable);
    else
        UpdateMesh();
}

void FastSkinMesh::SetOwnColours(const Colour& skin, const Colour& hair, const Colour& shirt) const
{
    static const PropertyId ownColours = PropertyIdOf("_OwnColours");
    // Needs the renderer from Created(). UpdateMesh() clears these values, so the colours must be
    // set again after it.
    _meshRenderer->Values.SetVector(
        ownColours, {PackedInto24Bits(skin), PackedInto24Bits(hair), PackedInto24Bits(shirt), 0});
}

SceneObject* FastSkinMesh::GetExportBoneTransformByIndex(int index) const
{
    return index >= 0 && index < ExportBoneTransformCount() ? _exportBoneTransformList[index].Get() : nullptr;
}

SceneObject* FastSkinMesh::GetExportBoneTransform(int skeletonBoneIndex) const
{
    return GetExportBoneTransformByIndex(ExportIndexOf(Skeleton(), skeletonBoneIndex, &ExportBoneInfo::Index));
}

SceneObject* FastSkinMesh::FindExportBoneTransform(std::string_view boneName) const
{
    return GetExportBoneTransformByIndex(ExportIndexOf(Skeleton(), boneName, &ExportBoneInfo::Name));
}

void FastSkinMesh::Created()
{
    _meshRenderer = Object().GetOrAdd<MeshRenderer>();
    // The global level wins over the own one, which stays if no global one is set.
    if (!IgnoreGlobalLod)
        _lodIndex = FastSkinMeshStateManager::GlobalLodIndex().value_or(_lodIndex);
    UpdateMesh();
}

void FastSkinMesh::Enabled()
{
    // A handle that is still valid is kept, so enabling again doesn't make a second state.
    if (!Handle.IsValid() && Skeleton()) {
        Handle = FastSkinMeshStateManager::CreateState({*_skeletalMeshAsset, *_meshRenderer, &_exportBoneTransformList,
            _lodIndex, _renderMode, _enableGpuInstancing});
    }
}

void FastSkinMesh::Destroyed()
{
    DestroyHandle();
}

void FastSkinMesh::DestroyHandle()
{
    // The member is emptied before Destroy() runs, so it no longer refers to a state being
    // destroyed.
    std::exchange(Handle, {}).Destroy();
}

/// Shows the model in its bind pose, without an animation state.
void FastSkinMesh::UpdateMesh()
{
    DestroyHandle();
    // Setters may be called before Created(), which runs this again once there is a renderer.
    if (!_meshRenderer)
        return;
    _meshRenderer->Values.Clear();
    _meshRenderer->SetSharedMesh(nullptr);
    const SkeletonAsset* skeleton = Skeleton();
    if (!skeleton)
        return;

    // The wanted level is clamped for this lookup only; _lodIndex keeps it for a later asset.
    const BakeMeshInfo& lod = _skeletalMeshAsset->BakeMeshInfoList[_skeletalMeshAsset->ClampLod(_lodIndex)];
    _meshRenderer->SetSharedMesh(lod.BakeMesh.Get());
    _meshRenderer->SetSharedMaterial(_skeletalMeshAsset->BaseMaterial(_enableGpuInstancing));

    for (size_t i = 0; i < skeleton->ExportBoneList.size(); ++i) {
        // Bone objects are reused between models and the list only grows: going from three bones
        // to five makes two, and going back leaves two spare.
        if (i == _exportBoneTransformList.size())
            _exportBoneTransformList.emplace_back(Host::Current().Scenes().Make("ExportBone", &Object()));
        // Bind poses go by the bone's own number, not by i.
        const RigidTransform& bindpose = lod.Bindposes.at(skeleton->ExportBoneList[i].Index);
        _exportBoneTransformList[i]->SetLocalPosition(bindpose.Position);
        _exportBoneTransformList[i]->SetLocalRotation(bindpose.Rotation);
    }
}

} // namespace Vornet
