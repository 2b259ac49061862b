/*
 * Runs one linear tween whose value is the time in seconds, and poses tracks and placed clips at
 * that time on every step. Setting the time goes through the same tween while it is alive.
 */
#include "platform/motion/TimelinePlayer.h"

#include <algorithm>

namespace Platform {

Tween TimelinePlayer::Play(std::function<void()> onEnd)
{
    const float length = Length();
    const Motion motion{
        .Seconds = length, .Easing = Ease::Linear, .Unscaled = Unscaled, .Rounds = Looping ? Motion::Endless : 1};
    // Calls the step with 0 before it returns, so the object is posed at the start within this
    // call.
    const Tween run = Vary(0, length, motion, [this](float seconds) {
        _time = seconds;
        Pose();
    }).For(*this);
    _playing = run;
    return onEnd ? run.OnEnd(std::move(onEnd)) : run;
}

float TimelinePlayer::Length() const
{
    float length = _leastLength;
    for (const ClipTrack& track : Tracks)
        length = std::max(length, track.Length());
    for (const PlacedClip& placed : Clips)
        length = std::max(length, placed.Start + placed.Clip->Length());
    return length;
}

void TimelinePlayer::LastAtLeast(float seconds)
{
    _leastLength = std::max(_leastLength, seconds);
}

void TimelinePlayer::SetTime(float seconds)
{
    _time = std::clamp(seconds, 0.f, Length());
    _playing.SetProgress(_time / Length());
}

void TimelinePlayer::Pose() const
{
    ++_poseCount;
    // Clips come after the tracks and win where both move the same property. One placed at 2 is
    // posed at 0.5 when the time is 2.5.
    for (const ClipTrack& track : Tracks)
        track.Pose(Object(), _time);
    for (const PlacedClip& placed : Clips) {
        if (_time >= placed.Start)
            placed.Clip->Pose(Object(), _time - placed.Start);
    }
}

void TimelinePlayer::PoseAt(float seconds)
{
    SetTime(seconds);
    // Needed for a stopped timeline, where `SetTime` has no living tween to pose through.
    Pose();
}

void TimelinePlayer::Enabled()
{
    Component::Enabled();
    if (PlayWhenEnabled)
        Play();
}

void TimelinePlayer::Disabled()
{
    Component::Disabled();
    Stop();
}

} // namespace Platform
