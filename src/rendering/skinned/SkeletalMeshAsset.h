#pragma once

#include "platform/content/Asset.h"
#include "rendering/skinned/RigidTransform.h"

#include <algorithm>
#include <vector>

namespace Platform {
class Material;
class Mesh;
class Texture;
} // namespace Platform

namespace Vornet {

class SkeletonAsset;

enum class AnimClipVertexAnimDataState { UnInit, Initializing, InitComplete };

/// Where the skinned positions of one clip of one mesh lie.
struct AnimClipVertexAnimData {
    int VertexAnimDataStartIndex = 0;
    int VertexAnimTextureIndex = 0; // within its group
    Platform::Texture* VertexAnimTexture = nullptr;
    AnimClipVertexAnimDataState State = AnimClipVertexAnimDataState::UnInit;
};

/// One level of detail of a character.
struct BakeMeshInfo {
    Platform::Link<Platform::Mesh> BakeMesh; // in bind pose
    std::vector<RigidTransform> Bindposes; // of every bone
    std::vector<AnimClipVertexAnimData> AnimClipVertexAnimDataList; // of every clip, once vertex animation has started
};

/// A character's meshes, bound to a skeleton.
class SkeletalMeshAsset : public Platform::Asset {
public:
    Platform::AssetLink<SkeletonAsset> Skeleton;
    Platform::AssetLink<Platform::Material> Material_SrpBatcher; // base of a character's private material
    Platform::AssetLink<Platform::Material> Material_GpuInstancing; // base of the shared ones
    std::vector<BakeMeshInfo> BakeMeshInfoList; // the nearest first; never empty
    Platform::Vec2 MinMaxVertexPosBounds{-1, 1}; // vertex animation holds positions as a share of this range
    bool CoreVertexAnimInitComplete = false;

    int ClampLod(int lodIndex) const { return std::clamp(lodIndex, 0, static_cast<int>(BakeMeshInfoList.size()) - 1); }

    Platform::Material* BaseMaterial(bool useGpuInstancing) const;
};

} // namespace Vornet
