#pragma once

#include "platform/tasks/Task.h"

#include <vector>

namespace Vornet {

class SkeletalMeshAsset;

/// Bakes the skinned position of every vertex of every frame into textures, for characters that are drawn in
/// vertex-animation mode. The textures last as long as the run.
class VertexAnimTextureGroupManager {
public:
    /// Packs the core clips of these characters into as few textures as will hold them, and bakes them. Their skeletons
    /// must be initialised; characters that are done already are passed over. Unless `async`, it ends inside the call.
    static Platform::Task<> Init(std::vector<SkeletalMeshAsset*> meshAssets, bool async);

    /// Starts baking one other clip, at every level of detail, into textures that all such clips share.
    static void DynamicBakingVertexAnim(SkeletalMeshAsset& meshAsset, int animClipIndex);
};

} // namespace Vornet
