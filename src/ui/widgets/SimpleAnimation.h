#pragma once

#include "platform/motion/Clip.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Running.h"

#include <functional>

namespace Vornet {

NAMED_ENUM(WrapMode, int, Once, Loop, PingPong);
NAMED_ENUM(ControlMode, int, Code, AutoPlay);

struct AnimationClipInfo {
    std::string PlayName; // what callers play it by
    Platform::AssetLink<Platform::Clip> Clip;

    template <class F> void Fields(F& f) { FIELDS(f, PlayName, Clip); }
};

/// Plays named clips on its object: forward or backward, once, looping or back and forth.
class SimpleAnimation final : public Platform::Component {
public:
    bool UseRealTime = true;
    float Speed = 1;
    WrapMode DefaultWrapMode = WrapMode::Once;
    ControlMode Mode = ControlMode::Code;
    std::vector<AnimationClipInfo> Clips;
    Platform::AssetLink<Platform::Clip> AutoPlayClip; // can't be played by name

    /// Hears of every clip that ends, is replaced or is switched off. By then it is no longer the current one.
    std::function<void(const AnimationClipInfo&)> OnClipEnd;

    template <class F> void Fields(F& f) { FIELDS(f, UseRealTime, Speed, DefaultWrapMode, Mode, Clips, AutoPlayClip); }

    /// With a direction, the current clip only turns; without one it starts anew. Nothing on an inactive object.
    void Play(std::string_view playName, std::optional<bool> forwardPlay = {}, std::optional<WrapMode> wrapMode = {});
    void ForwardPlay(std::string_view playName, std::optional<WrapMode> mode = {}) { Play(playName, true, mode); }
    void BackwardPlay(std::string_view playName, std::optional<WrapMode> mode = {}) { Play(playName, false, mode); }
    void Stop(bool withEndCallBack);
    void Pause();
    void Resume();

    // Sampling poses the object and changes no play state
    void SampleAnimationFirstFrame(std::string_view playName);
    void SampleAnimationLastFrame(std::string_view playName);

    const Platform::Clip* GetClip(std::string_view playName) const;
    bool IsPlaying() const { return _routine.IsRunning(); }
    const std::optional<AnimationClipInfo>& CurrentClip() const { return _currentClip; }
    float CurrentPlayTime() const { return _currentPlayTime; } // since it started, whatever the direction
    float CurrentClipTime() const { return _currentClipTime; }
    WrapMode CurrentWrapMode() const { return _currentWrapMode; }
    bool CurrentForwardPlay() const { return _currentForwardPlay; }

protected:
    void Enabled() override;
    void Disabled() override;

private:
    void PlayClip(const AnimationClipInfo& info, std::optional<bool> forwardPlay, std::optional<WrapMode> wrapMode);
    Platform::Task<> StepEveryFrame();
    void Step();

    std::optional<AnimationClipInfo> _currentClip;
    float _currentPlayTime = 0;
    float _currentClipTime = 0;
    WrapMode _currentWrapMode = WrapMode::Once;
    bool _currentForwardPlay = true;
    Platform::Running<> _routine;
};

} // namespace Vornet
