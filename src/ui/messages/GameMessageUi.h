#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/Component.h"
#include "ui/widgets/SimpleAnimation.h"

namespace Platform {
class Label;
class Picture;
} // namespace Platform

namespace AppLogic {

/// Base of toasts and bars: hidden, it enters with the clip "进入", stays for a while, and leaves with "退出".
/// The stay is measured on the game clock, so the speed of the simulation doesn't change it.
class GameMessageUi : public Component {
public:
    bool IsEnter() const { return _isEnter; } // from the start of the enter clip to that of the exit clip
    bool IsPlayAnim() const;
    double MessageExistTime() const; // seconds since it has entered; 0 while it moves or is hidden
    bool IsBusy() const { return IsEnter() || IsPlayAnim(); }

    void PlayEnterAnimation();
    void PlayExitAnimation();

protected:
    void Created() override;
    void Update() override;
    void Destroyed() override;

    virtual float GetMessageExistTime() const = 0;
    virtual void ShowMessage() = 0; // writes what it holds, in the current language

private:
    void OnClipEnd(std::string_view playName);

    bool _isEnter = false;
    std::optional<double> _playEnterCompleteTime;
    Link<SimpleAnimation> _simpleAnimation;
    Subscription _languageChanged;
};

} // namespace AppLogic
