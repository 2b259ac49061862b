#include "ui/widgets/SimpleAnimation.h"

#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace Vornet {

using namespace Platform;

void SimpleAnimation::Enabled()
{
    Component::Enabled();
    if (Mode == ControlMode::AutoPlay && AutoPlayClip)
        PlayClip({"AutoPlay", AutoPlayClip}, {}, {});
}

void SimpleAnimation::Disabled()
{
    Component::Disabled();
    Stop(/*withEndCallBack=*/true);
}

const Clip* SimpleAnimation::GetClip(std::string_view playName) const
{
    const auto found = std::ranges::find(Clips, playName, &AnimationClipInfo::PlayName);
    return found == Clips.end() ? nullptr : found->Clip.Get();
}

void SimpleAnimation::Play(std::string_view playName, std::optional<bool> forwardPlay, std::optional<WrapMode> wrapMode)
{
    const auto found = std::ranges::find(Clips, playName, &AnimationClipInfo::PlayName);
    if (found == Clips.end() || !found->Clip)
        return Log::Error("播放动画失败，找不到动画片段，playName:" + std::string(playName));
    PlayClip(*found, forwardPlay, wrapMode);
}

void SimpleAnimation::PlayClip(
    const AnimationClipInfo& info, std::optional<bool> forwardPlay, std::optional<WrapMode> wrapMode)
{
    if (!Object().IsActive())
        return;
    if (forwardPlay && _currentClip && _currentClip->Clip.Get() == info.Clip.Get()) {
        _currentForwardPlay = *forwardPlay;
        return;
    }

    Stop(/*withEndCallBack=*/true);
    if (!Object().IsActive()) // the end of the former clip has hidden it
        return;
    _currentClip = info;
    _currentPlayTime = 0;
    _currentForwardPlay = forwardPlay.value_or(true);
    _currentClipTime = _currentForwardPlay ? 0 : info.Clip->Length();
    _currentWrapMode = wrapMode.value_or(DefaultWrapMode);
    info.Clip->Pose(Object(), _currentClipTime);
    Resume();
}

void SimpleAnimation::Stop(bool withEndCallBack)
{
    const std::optional<AnimationClipInfo> ended = std::exchange(_currentClip, std::nullopt);
    _currentPlayTime = _currentClipTime = 0;
    _currentWrapMode = DefaultWrapMode;
    Pause();
    if (ended && withEndCallBack && OnClipEnd) {
        const auto onClipEnd = OnClipEnd; // it may assign another
        onClipEnd(*ended);
    }
}

void SimpleAnimation::Pause()
{
    std::exchange(_routine, {}).Stop();
}

void SimpleAnimation::Resume()
{
    if (_currentClip && !IsPlaying())
        _routine = StartFor(*this, StepEveryFrame());
}

Task<> SimpleAnimation::StepEveryFrame()
{
    for (;;) {
        co_await NextFrame();
        Step();
    }
}

void SimpleAnimation::Step()
{
    const Clip& clip = *_currentClip->Clip;
    const float length = clip.Length();
    const float step = (UseRealTime ? FrameTime().Unscaled : FrameTime().Scaled) * Speed;
    float time = _currentClipTime + (_currentForwardPlay ? step : -step);

    if (time < 0 || time > length) {
        switch (_currentWrapMode) {
        case WrapMode::PingPong:
            _currentForwardPlay = !_currentForwardPlay;
            time = std::clamp(time < 0 ? -time : 2 * length - time, 0.f, length);
            break;
        case WrapMode::Loop:
            time = time < 0 ? length : 0;
            break;
        case WrapMode::Once:
            clip.Pose(Object(), time);
            return Stop(/*withEndCallBack=*/true);
        }
    }
    _currentClipTime = time;
    _currentPlayTime += step;
    if (step > 0)
        clip.Pose(Object(), time);
}

void SimpleAnimation::SampleAnimationFirstFrame(std::string_view playName)
{
    if (const Clip* clip = GetClip(playName))
        clip->Pose(Object(), 0);
    else
        Log::Error("采样动画第一帧失败，找不到动画片段，playName:" + std::string(playName));
}

void SimpleAnimation::SampleAnimationLastFrame(std::string_view playName)
{
    if (const Clip* clip = GetClip(playName))
        clip->Pose(Object(), clip->Length());
    else
        Log::Error("采样动画最后一帧失败，找不到动画片段，playName:" + std::string(playName));
}

} // namespace Vornet
