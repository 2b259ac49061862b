#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"
#include "platform/host/Workers.h"
#include "rendering/skinned/compression/ClipCodec.h"

#include <memory>
#include <optional>

namespace Platform {
class Texture;
}

namespace Vornet {

enum class AnimTextureAccuracy {
    Medium, // half floats
    High,
};

/// A bone that a child object of the character follows, so that things can be attached to it.
struct ExportBoneInfo {
    std::string Name;
    int Index = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Name, Index); }
};

struct GpuSkinningTextureInfo {
    glm::ivec2 Size{0};
    std::vector<int> AnimClipDataIndexs;

    template <class F> void Fields(F& f) { FIELDS(f, Size, AnimClipDataIndexs); }
};

struct AnimClipData {
    std::string Name;
    float Length = 0; // seconds
    float FrameInterval = 0;
    int FrameCount = 0;
    bool IsLoop = false;
    bool IsCoreVertexAnim = false; // baked to vertex animation at the start; the others when they first play
    std::vector<RigidTransform> ExportBoneData; // frame by frame, in the character's space
    std::vector<uint8_t> CompressedData;
    std::array<BoundedRange, 3> BoundedRanges;
    int GpuSkinningAnimDataStartIndex = 0;

    // Filled when the skeleton is initialised
    std::vector<Platform::Mat4> DecompressedData; // frame by frame; each takes a bind-pose position into the pose
    Platform::Texture* GpuSkinningTexture = nullptr;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Name, Length, FrameInterval, FrameCount, IsLoop, IsCoreVertexAnim, ExportBoneData, CompressedData,
            BoundedRanges, GpuSkinningAnimDataStartIndex);
    }
};

/// The clips that characters of one build share. `Init` must have ended before any of them plays.
class SkeletonAsset : public Platform::Asset {
public:
    static constexpr int TexelsPerBone = 3; // the rows of its matrix

    SkeletonAsset();
    ~SkeletonAsset() override;

    Vornet::AnimTextureAccuracy AnimTextureAccuracy = AnimTextureAccuracy::Medium;
    int BoneRotBitsPerElement = 12;
    bool EnableGpuSkinning = true;
    std::vector<ExportBoneInfo> ExportBoneList;
    std::vector<GpuSkinningTextureInfo> GpuSkinningTextureSizeList;
    std::vector<AnimClipData> AnimClipDataList;
    Platform::Vec2 MinMaxBonePosBounds{-1, 1}; // textures hold moves as a share of this range
    int BoneCount = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AnimTextureAccuracy, BoneRotBitsPerElement, EnableGpuSkinning, ExportBoneList,
            GpuSkinningTextureSizeList, AnimClipDataList, MinMaxBonePosBounds, BoneCount);
    }

    /// Has the workers decode the clips and write the bone-matrix textures. Unless `async`, it ends inside the call.
    /// A call during a run waits for that run; after a failure the next call tries anew.
    Platform::Task<> Init(bool reset, bool async);
    bool IsInit() const { return _isInit; }

    int ClipCount() const { return static_cast<int>(AnimClipDataList.size()); }
    int TexelsPerFrame() const { return BoneCount * TexelsPerBone; }
    std::optional<int> FindAnimClipIndex(std::string_view name) const;

private:
    void StartJobs();
    void Complete(bool succeeded);
    void WriteBoneMatrices(const AnimClipData& clip) const;

    bool _isInit = false;
    std::shared_ptr<const std::vector<Platform::Job>> _runningJobs; // while it initialises
    std::vector<std::unique_ptr<Platform::Texture>> _gpuSkinningTextureList;
};

} // namespace Vornet
