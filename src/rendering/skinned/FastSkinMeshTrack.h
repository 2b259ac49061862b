#pragma once

#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Vornet {

class FastSkinMesh;

struct FastSkinMeshClip {
    std::string TargetAnimName;
    float Start = 0; // seconds along the timeline
    std::optional<float> Duration; // none: as long as the animation

    template <class F> void Fields(F& f)
    {
        f("targetAnimName", TargetAnimName);
        FIELDS(f, Start, Duration);
    }
};

/// Lets a timeline drive a character: inside a clip it shows exactly the frame that matches the timeline's time, so it
/// pauses and scrubs with it.
class FastSkinMeshTrack : public Platform::Component {
public:
    Platform::Link<Platform::TimelinePlayer> Timeline;
    Platform::OptionalLink<FastSkinMesh> Actor;
    std::vector<FastSkinMeshClip> Clips;

    template <class F> void Fields(F& f) { FIELDS(f, Timeline, Actor, Clips); }

protected:
    void Created() override;
    void LateUpdate() override;

private:
    float DurationOf(const FastSkinMeshClip& clip) const;

    std::optional<size_t> _playingClip;
    unsigned _seenPoseCount = 0;
    float _seenTime = 0;
};

} // namespace Vornet
