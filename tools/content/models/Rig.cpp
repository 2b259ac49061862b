#include "content/models/Rig.h"

#include "platform/content/ReadContent.h"
#include "platform/graphics/Geometry.h"
#include "rendering/skinned/SkeletonAsset.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace Content {

using namespace Platform;
using namespace Vornet;

namespace {

constexpr float FramesPerSecond = 30;
constexpr float PositionPrecision = 0.0001f;
constexpr int TextureWidth = 256;

/// The smooth way from `from` to `to`, leaving and arriving with these changes over the whole way.
Vec3 Hermite(Vec3 from, Vec3 leaving, Vec3 to, Vec3 arriving, float t)
{
    const float rest = 1 - t;
    return rest * rest * ((1 + 2 * t) * from + t * leaving) + t * t * ((3 - 2 * t) * to - rest * arriving);
}

} // namespace

Rig::Rig(const ContentValue& text)
{
    ReadRecord(text, *this);
    for (int i = 0; i < std::ssize(_bones); ++i) {
        if (!_bones[i].Parent.empty() && BoneIndexOf(_bones[i].Parent) >= i)
            throw ContentError(fmt::format("bone \"{}\" must come after its parent", _bones[i].Name));
    }
    for (const Clip& clip : _clips)
        Check(clip);
}

int Rig::BoneIndexOf(const std::string& name) const
{
    const auto bone = std::ranges::find(_bones, name, &Bone::Name);
    if (bone == _bones.end())
        throw ContentError(fmt::format("the skeleton has no bone \"{}\"", name));
    return static_cast<int>(bone - _bones.begin());
}

std::vector<RigidTransform> Rig::Bindposes() const
{
    std::vector<RigidTransform> poses;
    for (const Bone& bone : _bones)
        poses.push_back({.Position = bone.Joint});
    return poses;
}

void Rig::Check(const Clip& clip) const
{
    const auto& keys = clip.Keys;
    const bool timesRise = std::ranges::adjacent_find(keys, std::greater_equal{}, &Pose::Time) == keys.end();
    if (keys.empty() || keys.front().Time != 0 || keys.back().Time >= clip.Seconds || !timesRise)
        throw ContentError(
            fmt::format("the keys of clip \"{}\" must start at 0 and rise within its length", clip.Name));

    const auto checkBones = [this](const Pose& pose) {
        for (const ByBone* channel : {&pose.Turn, &pose.Move}) {
            for (const auto& [bone, value] : *channel)
                BoneIndexOf(bone);
        }
    };
    checkBones(clip.Hold);
    std::ranges::for_each(keys, checkBones);
}

Vec3 Rig::Sample(const Clip& clip, ByBone Pose::* channel, const std::string& bone, float time)
{
    const auto valueIn = [&](const Pose& pose) {
        return (pose.*channel).Contains(bone) ? (pose.*channel).At(bone) : Vec3(0);
    };

    // Beyond the list a looping clip begins again, and any other rests in its outer keys.
    struct Key {
        float Time;
        Vec3 Value;
    };
    const int count = static_cast<int>(clip.Keys.size());
    const auto keyAt = [&](int index) {
        const int round = index < 0 ? -1 : index / count;
        const Pose& pose = clip.Keys[index - round * count];
        return Key{pose.Time + static_cast<float>(round) * clip.Seconds,
            valueIn(clip.IsLoop ? pose : clip.Keys[std::clamp(index, 0, count - 1)])};
    };

    const int index =
        static_cast<int>(std::ranges::upper_bound(clip.Keys, time, {}, &Pose::Time) - clip.Keys.begin()) - 1;
    const Key before = keyAt(index - 1), from = keyAt(index), to = keyAt(index + 1), after = keyAt(index + 2);
    const float span = to.Time - from.Time;
    const auto slope = [&](const Key& a, const Key& b) { return (b.Value - a.Value) * span / (b.Time - a.Time); };
    return valueIn(clip.Hold)
        + Hermite(from.Value, slope(before, to), to.Value, slope(from, after), (time - from.Time) / span);
}

std::vector<RigidTransform> Rig::JointsAt(const Clip& clip, float time) const
{
    std::vector<RigidTransform> joints;
    for (const Bone& bone : _bones) {
        RigidTransform joint{FromEuler(Sample(clip, &Pose::Turn, bone.Name, time)),
            bone.Joint + Sample(clip, &Pose::Move, bone.Name, time)};
        if (!bone.Parent.empty()) {
            const int parent = BoneIndexOf(bone.Parent);
            joint.Position -= _bones[parent].Joint;
            joint = joints[parent] * joint;
        }
        joints.push_back(joint);
    }
    return joints;
}

void Rig::BakeClip(const Clip& clip, SkeletonAsset& skeleton) const
{
    AnimClipData& data = skeleton.AnimClipDataList.emplace_back();
    data.Name = clip.Name;
    data.Length = clip.Seconds;
    data.FrameCount = std::max(1, static_cast<int>(std::lround(clip.Seconds * FramesPerSecond)));
    data.FrameInterval = clip.Seconds / static_cast<float>(data.FrameCount);
    data.IsLoop = clip.IsLoop;
    data.IsCoreVertexAnim = clip.IsCore;

    std::vector<RigidTransform> skinning; // from the standing mesh to the pose
    Bounds moves;
    for (int frame = 0; frame < data.FrameCount; ++frame) {
        const auto joints = JointsAt(clip, static_cast<float>(frame) * data.FrameInterval);
        for (size_t bone = 0; bone < joints.size(); ++bone) {
            skinning.push_back(joints[bone] * RigidTransform{.Position = -_bones[bone].Joint});
            moves.Include(skinning.back().Position);
        }
        for (const ExportBoneInfo& bone : skeleton.ExportBoneList)
            data.ExportBoneData.push_back(joints[bone.Index]);
    }

    Vec2& bounds = skeleton.MinMaxBonePosBounds;
    for (int axis = 0; axis < 3; ++axis) {
        data.BoundedRanges[axis] = BoundedRange::Between(moves.Min[axis], moves.Max[axis], PositionPrecision);
        bounds = {std::min(bounds.x, moves.Min[axis]), std::max(bounds.y, moves.Max[axis])};
    }
    data.CompressedData = ClipCodec{data.BoundedRanges, skeleton.BoneRotBitsPerElement}.Compress(skinning);
}

void Rig::BakeInto(SkeletonAsset& skeleton) const
{
    skeleton.BoneCount = static_cast<int>(_bones.size());
    for (const std::string& name : _exported)
        skeleton.ExportBoneList.push_back({name, BoneIndexOf(name)});

    // All clips share one texture, so that any can fade into any other.
    GpuSkinningTextureInfo& texture = skeleton.GpuSkinningTextureSizeList.emplace_back();
    int usedTexels = 0;
    for (const Clip& clip : _clips) {
        texture.AnimClipDataIndexs.push_back(skeleton.ClipCount());
        BakeClip(clip, skeleton);
        AnimClipData& data = skeleton.AnimClipDataList.back();
        data.GpuSkinningAnimDataStartIndex = usedTexels;
        usedTexels += data.FrameCount * skeleton.TexelsPerFrame();
    }
    texture.Size = {TextureWidth, usedTexels / TextureWidth + 1};
}

} // namespace Content
