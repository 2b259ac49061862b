#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// A spinning icon over everything while an answer is awaited. It closes itself when none comes.
class NetWorkWaitingPage final : public UIPage {
public:
    Link<SceneObject> tranSpin;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("maxTime", _maxTime);
        FIELDS(f, tranSpin);
    }

    void SetMaxTime(float seconds) { _maxTime = seconds; }
    bool OnMobileNativeBackEvent() override { return true; }

protected:
    void OnOpenBefore() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;

private:
    float _maxTime = 20;
    float _timer = 0;
    TweenSlot _spinTween;
};

} // namespace AppLogic
