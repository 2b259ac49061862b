/*
 * Bakes skinned vertex positions into textures, one texel for each vertex of each frame. `Init`
 * packs the core clips into a new group whose textures grow to fit, while
 * `DynamicBakingVertexAnim` puts one clip into shared textures of fixed size. Both place a
 * `ClipLod`, let workers write its texels, upload the texture and then mark the clip
 * `InitComplete`. `Init` also sizes the per-clip lists that dynamic baking looks up, so it must
 * have run for a character first.
 */
#include "rendering/skinned/VertexAnimTextureGroupManager.h"

#include "platform/core/RunState.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Host.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/AnimTexture.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkeletonAsset.h"

#include <fmt/format.h>

#include <deque>
#include <stdexcept>

namespace Vornet {

using namespace Platform;
using BakeState = AnimClipVertexAnimDataState;

namespace {

constexpr PixelSize FirstSize{64, 64};
constexpr PixelSize LargestSize{4096, 2048};
constexpr PixelSize DynamicSize{2048, 2048};
constexpr int FreeTexelsThatClose = 48'000; // a dynamic texture with no more than these takes no further clip

constexpr int64_t TexelsOf(PixelSize size)
{
    return int64_t{size.x} * size.y;
}

// In a start-up group the size grows while clips are packed and the texture is made afterwards; a
// dynamic one has its texture from the beginning. `UsedDataLength` counts texels handed out,
// written or not.
struct VertexAnimTextureInfo {
    PixelSize Size = FirstSize;
    int UsedDataLength = 0;
    std::unique_ptr<Platform::Texture> Texture;
    int RunningBakes = 0;
    bool IsClosed = false;

    int64_t FreeDataLength() const { return TexelsOf(Size) - UsedDataLength; }

    void MakeTexture()
    {
        Texture = std::make_unique<Platform::Texture>(Size.x, Size.y, TextureFormat::RgbaHalf, TextureFilter::Nearest);
    }

    void Upload(bool close)
    {
        Texture->Upload();
        // A texture that stays open keeps its pixels, because later bakes add clips beside these
        // and upload it again.
        IsClosed = close;
        if (close)
            Texture->DropPixels();
    }

    /// Doubles the size, width first, until that many more texels fit; when they never do, it stays as it is.
    bool GrowToHold(int64_t needed)
    {
        // With this test first, the loop must end. From 64 x 64, a need of 10,000 texels leads
        // over 128 x 64 (8,192) to 128 x 128 (16,384); the last step possible, from 2048 x 2048,
        // lands exactly on the largest size.
        if (UsedDataLength + needed > TexelsOf(LargestSize))
            return false;
        while (FreeDataLength() < needed)
            (Size.y < Size.x ? Size.y : Size.x) *= 2;
        return true;
    }
};

using VertexAnimTextureGroup = std::deque<VertexAnimTextureInfo>;

// Growing a deque at its end doesn't move its items, which matters because the coroutines below
// keep references to groups and textures across awaits.
struct Groups {
    std::deque<VertexAnimTextureGroup> StartUp;
    VertexAnimTextureGroup Dynamic;
};

/// One clip of one character at one level of detail.
struct ClipLod {
    // Becomes empty when the character is unloaded; test it after an await before calling the
    // methods below.
    Ref<SkeletalMeshAsset> MeshAsset;
    int ClipIndex;
    size_t LodIndex;

    const AnimClipData& Clip() const { return MeshAsset->Skeleton->AnimClipDataList[ClipIndex]; }
    BakeMeshInfo& Lod() const { return MeshAsset->BakeMeshInfoList[LodIndex]; }
    AnimClipVertexAnimData& Data() const { return Lod().AnimClipVertexAnimDataList.at(ClipIndex); }
    // 3,000 vertices over 60 frames need 180,000 texels. The product is made in 64 bits so that a
    // huge clip is refused by `RequireFit` instead of overflowing.
    int64_t NeededTexels() const { return int64_t{Lod().BakeMesh->VertexCount()} * Clip().FrameCount; }

    void RequireFit(PixelSize largest) const
    {
        if (NeededTexels() > TexelsOf(largest)) {
            throw std::length_error(fmt::format("Clip {} of {} doesn't fit a texture of {} x {}", Clip().Name,
                MeshAsset->Name(), largest.x, largest.y));
        }
    }

    void PlaceIn(VertexAnimTextureGroup& group, size_t textureIndex) const
    {
        VertexAnimTextureInfo& info = group[textureIndex];
        // In a start-up group the texture is still null here, and `PackInto` fills it in later.
        Data() = {info.UsedDataLength, static_cast<int>(textureIndex), info.Texture.get(), BakeState::Initializing};
        info.UsedDataLength += static_cast<int>(NeededTexels());
    }
};

/// Skins one frame a call. It has its own copy of what it reads, so the character may be unloaded meanwhile.
struct VertexAnimTextureDataWriteJob {
    Texture* Target;
    int StartIndex;
    MeshData Mesh;
    std::vector<Mat4> Matrices;
    size_t BoneCount;
    Vec2 MinMaxVertexPosBounds;

    void operator()(int frame) const
    {
        // Each frame has its own run of texels, so frames can be written at the same time. With a
        // start of 1,000 and 500 vertices, frame 3 writes 2,500 to 2,999.
        int texel = StartIndex + frame * static_cast<int>(Mesh.Positions.size());
        for (size_t vertex = 0; vertex < Mesh.Positions.size(); ++vertex) {
            // The bones come as pairs of index and weight, four to a vertex. A pair of weight 0
            // adds nothing, but its index is still looked up and must be one of a bone.
            const auto pull = [&](float bone, float weight) {
                return weight
                    * (Matrices.at(frame * BoneCount + static_cast<size_t>(bone)) * Vec4(Mesh.Positions[vertex], 1));
            };
            const auto& [first, second] = Mesh.Bones.at(vertex);
            const Vec4 skinned =
                pull(first.x, first.y) + pull(first.z, first.w) + pull(second.x, second.y) + pull(second.z, second.w);
            WriteAnimTexel(*Target, texel++, ShareOfRange(skinned, MinMaxVertexPosBounds));
        }
    }
};

Job StartWriting(const ClipLod& part)
{
    // The part must have been placed already, as the job takes its target and start from `Data()`.
    return Host::Current().Workers().ForEach(part.Clip().FrameCount, 1,
        VertexAnimTextureDataWriteJob{part.Data().VertexAnimTexture, part.Data().VertexAnimDataStartIndex,
            part.Lod().BakeMesh->Data(), part.Clip().DecompressedData,
            static_cast<size_t>(part.MeshAsset->Skeleton->BoneCount), part.MeshAsset->MinMaxVertexPosBounds});
}

/// Checks them all before any is placed, so that a refusal leaves nothing half done.
std::vector<ClipLod> CoreClipsOf(const std::vector<SkeletalMeshAsset*>& meshAssets)
{
    std::vector<ClipLod> parts;
    for (SkeletalMeshAsset* meshAsset : meshAssets) {
        const SkeletonAsset& skeleton = *meshAsset->Skeleton;
        // The bake reads the decompressed matrices, which are there only once the skeleton is
        // initialised.
        if (!skeleton.IsInit())
            throw std::logic_error("SkeletonAsset未初始化完成，无法初始化顶点动画纹理");
        // Resizing keeps entries that exist, so the state test below still sees earlier bakes.
        for (BakeMeshInfo& lod : meshAsset->BakeMeshInfoList)
            lod.AnimClipVertexAnimDataList.resize(skeleton.ClipCount());

        for (int clip = 0; clip < skeleton.ClipCount(); ++clip) {
            if (!skeleton.AnimClipDataList[clip].IsCoreVertexAnim)
                continue;
            for (size_t lod = 0; lod < meshAsset->BakeMeshInfoList.size(); ++lod) {
                const ClipLod& part = parts.emplace_back(meshAsset, clip, lod);
                if (part.Data().State != BakeState::UnInit)
                    throw std::logic_error("核心顶点动画数据已经初始化过了！");
                part.RequireFit(LargestSize);
            }
        }
    }
    return parts;
}

void PackInto(VertexAnimTextureGroup& group, const std::vector<ClipLod>& parts)
{
    // Each part goes into the first texture that can still grow to hold it. With 5,000,000 texels
    // used of 8,388,608, a part of 4,000,000 opens a second texture, but a later one of 300,000
    // still goes into the first. `RequireFit` has made sure that a new texture can hold any part.
    for (const ClipLod& part : parts) {
        size_t index = 0;
        while (index < group.size() && !group[index].GrowToHold(part.NeededTexels()))
            ++index;
        if (index == group.size())
            group.emplace_back().GrowToHold(part.NeededTexels());
        part.PlaceIn(group, index);
    }

    // Sizes are final only now that all parts are placed, so the textures are made here and the
    // pointers set after them.
    for (VertexAnimTextureInfo& info : group)
        info.MakeTexture();
    for (const ClipLod& part : parts)
        part.Data().VertexAnimTexture = group[part.Data().VertexAnimTextureIndex].Texture.get();
}

/// Of the bakes that run into one texture together, the last uploads it for all.
Task<> WaitDynamicBakingComplete(ClipLod part, VertexAnimTextureInfo& info, Job job)
{
    co_await Finished(job);
    if (--info.RunningBakes == 0)
        info.Upload(/*close=*/info.FreeDataLength() <= FreeTexelsThatClose);
    // Bakes that end early wait for the upload. Of two in one texture, the first lowers the count
    // to 1 and waits, and the second brings it to 0 and uploads.
    co_await Until([&info] { return info.RunningBakes == 0; });
    if (part.MeshAsset)
        part.Data().State = BakeState::InitComplete;
}

} // namespace

Task<> VertexAnimTextureGroupManager::Init(std::vector<SkeletalMeshAsset*> meshAssets, bool async)
{
    std::erase_if(meshAssets, [](const SkeletalMeshAsset* asset) { return asset->CoreVertexAnimInitComplete; });
    if (meshAssets.empty())
        co_return;

    // The raw pointers could dangle after an await; these references tell whether a character is
    // still there.
    const std::vector<Ref<SkeletalMeshAsset>> characters(meshAssets.begin(), meshAssets.end());
    const std::vector<ClipLod> parts = CoreClipsOf(meshAssets);
    VertexAnimTextureGroup& group = RunState<Groups>().StartUp.emplace_back();
    PackInto(group, parts);

    std::vector<Job> jobs;
    for (const ClipLod& part : parts)
        jobs.push_back(StartWriting(part));
    for (const Job& job : jobs) {
        if (async)
            co_await Finished(job);
        else
            job.Wait();
    }

    // Parts share textures, so uploading waits until every job has ended. Nothing more is added to
    // this group, so its pixels can go.
    for (VertexAnimTextureInfo& info : group)
        info.Upload(/*close=*/true);
    for (const ClipLod& part : parts) {
        if (part.MeshAsset)
            part.Data().State = BakeState::InitComplete;
    }
    for (const auto& character : characters) {
        if (character)
            character->CoreVertexAnimInitComplete = true;
    }
}

void VertexAnimTextureGroupManager::DynamicBakingVertexAnim(SkeletalMeshAsset& meshAsset, int animClipIndex)
{
    VertexAnimTextureGroup& group = RunState<Groups>().Dynamic;
    for (size_t lod = 0; lod < meshAsset.BakeMeshInfoList.size(); ++lod) {
        const ClipLod part{meshAsset, animClipIndex, lod};
        if (part.Data().State != BakeState::UnInit)
            throw std::logic_error("已经初始化过了！");
        part.RequireFit(DynamicSize);

        // Dynamic textures don't grow, so room is what is left of 2048 x 2048.
        const auto hasRoom = [&](const auto& info) {
            return !info.IsClosed && info.FreeDataLength() >= part.NeededTexels();
        };
        const auto index = static_cast<size_t>(std::ranges::find_if(group, hasRoom) - group.begin());
        if (index == group.size())
            group.emplace_back(DynamicSize).MakeTexture();

        part.PlaceIn(group, index);
        // The count rises before the coroutine starts, since that lowers it and takes 0 to mean
        // that nobody else is writing.
        ++group[index].RunningBakes;
        Start(WaitDynamicBakingComplete(part, group[index], StartWriting(part)));
    }
}

} // namespace Vornet
