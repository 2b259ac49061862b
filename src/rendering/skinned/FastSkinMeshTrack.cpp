/*
 * Plays animation clips on an actor at the times a timeline sets. Each clip is started at speed 0
 * and its progress is written from the timeline, which is thus the only clock.
 */
#include "rendering/skinned/FastSkinMeshTrack.h"

#include "platform/motion/TimelinePlayer.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/SkeletonAsset.h"

namespace Vornet {

float FastSkinMeshTrack::DurationOf(const FastSkinMeshClip& clip) const
{
    constexpr float OfUnknownAnimation = 1;
    const SkeletonAsset* skeleton = Actor ? Actor->Skeleton() : nullptr;
    const auto index = skeleton ? skeleton->FindAnimClipIndex(clip.TargetAnimName) : std::nullopt;
    // The clip's own duration comes first, then the animation's length, then one second.
    return clip.Duration.value_or(index ? skeleton->AnimClipDataList[*index].Length : OfUnknownAnimation);
}

void FastSkinMeshTrack::Created()
{
    for (const FastSkinMeshClip& clip : Clips)
        Timeline->LastAtLeast(clip.Start + DurationOf(clip));
}

void FastSkinMeshTrack::LateUpdate()
{
    // Cleared first, so a clip entered again after a gap is started again.
    auto former = std::exchange(_playingClip, std::nullopt);
    if (!Actor || std::exchange(_seenPoseCount, Timeline->PoseCount()) == Timeline->PoseCount())
        return;
    if (std::exchange(_seenTime, Timeline->Time()) > Timeline->Time()) // started anew
        former.reset();

    for (size_t i = 0; i < Clips.size() && !_playingClip; ++i) {
        const FastSkinMeshClip& clip = Clips[i];
        const float progress = (Timeline->Time() - clip.Start) / DurationOf(clip);
        // Written as a negation so that NaN, from 0 divided by a zero duration, is refused too.
        if (!(progress >= 0 && progress < 1))
            continue;

        _playingClip = i;
        // PlayAnim is called on entry only; without a name, just the progress is set.
        if (former != i && !clip.TargetAnimName.empty())
            Actor->Handle.PlayAnim(clip.TargetAnimName, {.Speed = 0, .Loop = true});
        Actor->Handle.SetAnimProgress(progress);
    }
}

} // namespace Vornet
