/*
 * Decodes a skeleton's clips on worker threads and, with GPU skinning on, writes their bone
 * matrices into textures. `Init` starts one job a clip or joins the run in progress, waits, and
 * then `Complete` uploads the pixels. A set `_runningJobs` means a run is going on; `_isInit`
 * turns true after one without failure.
 */
#include "rendering/skinned/SkeletonAsset.h"

#include "platform/core/Log.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Host.h"
#include "rendering/skinned/AnimTexture.h"

#include <glm/gtc/matrix_access.hpp>

namespace Vornet {

using namespace Platform;

SkeletonAsset::SkeletonAsset() = default;

SkeletonAsset::~SkeletonAsset()
{
    if (!_runningJobs)
        return;
    for (const Job& job : *_runningJobs) // they write into this asset
        Guarded("SkeletonAsset", [&] { job.Wait(); });
}

Task<> SkeletonAsset::Init(bool reset, bool async)
{
    if (!_runningJobs) {
        if (_isInit && !reset)
            co_return;
        StartJobs();
    }

    // The asset may be destroyed during an await, so `self` is tested afterwards. The copied
    // pointer keeps the job list alive even when another caller's `Complete` resets the member.
    const Ref<SkeletonAsset> self = *this;
    const auto jobs = _runningJobs;
    std::exception_ptr failure;
    // Waiting goes on after a failure, so that no job still writes into the clips when the run is
    // declared over.
    for (const Job& job : *jobs) {
        try {
            if (async)
                co_await Finished(job);
            else
                job.Wait();
        } catch (const std::exception&) {
            failure = std::current_exception();
        }
    }

    if (self && _runningJobs == jobs) // else another caller has seen this run end first
        Complete(!failure);
    if (failure)
        std::rethrow_exception(failure);
}

std::optional<int> SkeletonAsset::FindAnimClipIndex(std::string_view name) const
{
    for (int i = ClipCount() - 1; i >= 0; --i) { // the later of two namesakes wins
        if (AnimClipDataList[i].Name == name)
            return i;
    }
    return std::nullopt;
}

void SkeletonAsset::StartJobs()
{
    if (EnableGpuSkinning) {
        const auto format =
            AnimTextureAccuracy == AnimTextureAccuracy::High ? TextureFormat::RgbaFloat : TextureFormat::RgbaHalf;
        for (const auto& [size, clips] : GpuSkinningTextureSizeList) {
            _gpuSkinningTextureList.push_back(
                std::make_unique<Texture>(size.x, size.y, format, TextureFilter::Nearest));
            for (const int clip : clips)
                AnimClipDataList.at(clip).GpuSkinningTexture = _gpuSkinningTextureList.back().get();
        }
    }

    std::vector<Job> jobs;
    // Jobs hold references into `AnimClipDataList`, so the list must not be resized while they
    // run.
    for (AnimClipData& clip : AnimClipDataList) {
        jobs.push_back(Host::Current().Workers().Run([this, &clip] {
            const ClipCodec codec{clip.BoundedRanges, BoneRotBitsPerElement};
            clip.DecompressedData = codec.Decompress(clip.CompressedData, clip.FrameCount * BoneCount);
            if (clip.GpuSkinningTexture)
                WriteBoneMatrices(clip);
        }));
    }
    _isInit = false;
    _runningJobs = std::make_shared<const std::vector<Job>>(std::move(jobs));
}

void SkeletonAsset::WriteBoneMatrices(const AnimClipData& clip) const
{
    // Bone b of frame f starts (f * BoneCount + b) * 3 texels after the clip's start: with 50
    // bones, frame 2, bone 4 is at 312. The fourth row is 0, 0, 0, 1 for a rigid transform and is
    // left out.
    int texel = clip.GpuSkinningAnimDataStartIndex;
    for (const Mat4& matrix : clip.DecompressedData) {
        for (int r = 0; r < TexelsPerBone; ++r) {
            const Vec4 row = glm::row(matrix, r);
            WriteAnimTexel(*clip.GpuSkinningTexture, texel++, {Vec3(row), ShareOfRange(row.w, MinMaxBonePosBounds)});
        }
    }
}

void SkeletonAsset::Complete(bool succeeded)
{
    _runningJobs.reset();
    _isInit = succeeded;
    if (!succeeded)
        return;

    for (const auto& texture : _gpuSkinningTextureList) {
        // Textures that have already been uploaded and have dropped their pixels are passed over
        // when a reset runs through the list again.
        if (texture->HasPixels()) {
            texture->Upload();
            texture->DropPixels();
        }
    }
}

} // namespace Vornet
