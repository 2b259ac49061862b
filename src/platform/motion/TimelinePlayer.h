#pragma once

#include "platform/motion/Clip.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

namespace Platform {

/// Plays tracks of its own and whole clips along one time line, on its object and the children.
class TimelinePlayer final : public Component {
public:
    struct PlacedClip {
        AssetLink<Platform::Clip> Clip;
        float Start = 0; // seconds

        template <class F> void Fields(F& f) { FIELDS(f, Clip, Start); }
    };

    std::vector<ClipTrack> Tracks;
    std::vector<PlacedClip> Clips;
    bool Looping = false;
    bool Unscaled = false;
    bool PlayWhenEnabled = false;

    template <class F> void Fields(F& f) { FIELDS(f, Tracks, Clips, Looping, Unscaled, PlayWhenEnabled); }

    /// Plays from the start; the result can be awaited. `onEnd` doesn't run after `Stop`, nor once it is switched off.
    Tween Play(std::function<void()> onEnd = {});
    void Stop() { _playing.Stop(); }
    bool IsPlaying() const { return _playing.IsAlive(); }

    float Length() const;
    void LastAtLeast(float seconds); // for tracks that follow its time from outside
    float Time() const { return _time; }
    void SetTime(float seconds); // a playing timeline goes on from there; a stopped one is stepped by hand this way
    void Pose() const; // at the present time
    void PoseAt(float seconds);
    unsigned PoseCount() const { return _poseCount; } // tells those tracks that it has played or been posed

protected:
    void Enabled() override;
    void Disabled() override;

private:
    TweenSlot _playing;
    float _time = 0;
    float _leastLength = 0;
    mutable unsigned _poseCount = 0;
};

} // namespace Platform
