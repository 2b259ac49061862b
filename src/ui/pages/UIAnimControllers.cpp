#include "ui/pages/UIAnimControllers.h"

#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "ui/pages/PageAnimStates.h"
#include "ui/widgets/SimpleAnimation.h"

namespace Vornet {

using namespace Platform;

namespace {

/// Sets a trigger of the element's state animator, and waits until that leaves the marked state.
class LegacyAnimatorController final : public IUIAnimController {
public:
    explicit LegacyAnimatorController(UIObject& targetUI) : _animator(targetUI.Object().Get<StateAnimator>()) { }

    Task<> PlayOpen(CancelToken token) override { return Play<PageOpenState>("Open", std::move(token)); }
    Task<> PlayClose(CancelToken token) override { return Play<PageCloseState>("Close", std::move(token)); }

private:
    template <class Marked> Task<> Play(std::string_view trigger, CancelToken token)
    {
        if (!_animator || !_animator->IsWorking())
            co_return;
        const SceneObject& object = _animator->Object();
        if (!object.Get<PageOpenState>() || !object.Get<PageCloseState>())
            co_return;

        _animator->SetTrigger(trigger);
        if (!co_await UnlessCancelled(EndOf(*object.Get<Marked>()), token))
            _animator->ResetTrigger(trigger);
    }

    /// Listens only once its state has been entered, since the run that it interrupted may have left the same one.
    static Task<> EndOf(PageAnimState& state)
    {
        const auto left = std::make_shared<Signal>();
        state.OnAnimFinish = [left] { left->Set(); };
        co_await *left;
    }

    Link<StateAnimator> _animator;
};

/// Plays a timeline player for each direction.
class TimelineController final : public IUIAnimController {
public:
    TimelineController(TimelinePlayer* open, TimelinePlayer* close) : _open(open), _close(close)
    {
        for (TimelinePlayer* player : {open, close}) {
            if (!player)
                continue;
            player->Looping = false;
            player->Unscaled = true;
            player->PlayWhenEnabled = false;
        }
    }

    Task<> PlayOpen(CancelToken token) override { return Play(_open, /*restsAtEnd=*/true, std::move(token)); }
    Task<> PlayClose(CancelToken token) override { return Play(_close, /*restsAtEnd=*/false, std::move(token)); }

private:
    static Task<> Play(Link<TimelinePlayer> player, bool restsAtEnd, CancelToken token)
    {
        if (!player)
            co_return;
        co_await UnlessCancelled(AsTask(player->Play()), token);
        player->Stop();
        player->PoseAt(restsAtEnd ? player->Length() : 0);
    }

    Link<TimelinePlayer> _open, _close;
};

/// Plays two named clips of the element's clip player.
class SimpleAnimationController final : public IUIAnimController {
public:
    explicit SimpleAnimationController(UIObject& targetUI)
        : _player(targetUI.Object().Get<SimpleAnimation>()),
          _openName(targetUI.OpenAnimName),
          _closeName(targetUI.CloseAnimName)
    {
    }

    ~SimpleAnimationController() override
    {
        if (_player && _clipEnded)
            _player->OnClipEnd = nullptr;
    }

    Task<> PlayOpen(CancelToken token) override
    {
        if (co_await Play(_openName, std::move(token)))
            _player->SampleAnimationLastFrame(_openName);
    }

    Task<> PlayClose(CancelToken token) override
    {
        if (co_await Play(_closeName, std::move(token)))
            _player->SampleAnimationFirstFrame(_closeName);
    }

private:
    /// False when there is no such clip.
    Task<bool> Play(std::string name, CancelToken token)
    {
        if (!_player || !_player->GetClip(name))
            co_return false;

        _player->Play(name);
        if (_player->IsPlaying() && !co_await UnlessCancelled(EndOfClip(), token))
            _player->Stop(/*withEndCallBack=*/false);
        co_return true;
    }

    /// Listens only once its clip plays, so the end of the clip that it interrupted isn't taken for its own.
    Task<> EndOfClip()
    {
        const auto ended = _clipEnded = std::make_shared<Signal>();
        _player->OnClipEnd = [this](const AnimationClipInfo&) { std::shared_ptr(_clipEnded)->Set(); };
        co_await *ended;
    }

    Link<SimpleAnimation> _player;
    std::string _openName, _closeName;
    std::shared_ptr<Signal> _clipEnded; // not in the callback, whose copy at each end would then allocate
};

} // namespace

std::unique_ptr<IUIAnimController> MakeAnimController(UIAnimControllType type, UIObject& targetUI)
{
    switch (type) {
    case UIAnimControllType::Animator:
        return std::make_unique<LegacyAnimatorController>(targetUI);
    case UIAnimControllType::SimpleAnimation:
        return std::make_unique<SimpleAnimationController>(targetUI);
    case UIAnimControllType::Timeline:
        return std::make_unique<TimelineController>(
            targetUI.InTimelineDirector.Get(), targetUI.OutTimelineDirector.Get());
    case UIAnimControllType::ACAnimatorPlayer:
        return std::make_unique<TimelineController>(targetUI.InACAnimator.Get(), targetUI.OutACAnimator.Get());
    default:
        return nullptr;
    }
}

} // namespace Vornet
