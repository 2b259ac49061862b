/*
 * Spins an icon while the page is enabled and closes the page after `_maxTime` seconds, counted
 * anew at each opening.
 */
#include "ui/messages/NetWorkWaitingPage.h"

#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void NetWorkWaitingPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    _timer = 0;
}

void NetWorkWaitingPage::Enabled()
{
    UIPage::Enabled();
    _spinTween = TurnEuler(
        *tranSpin, Vec3(0), Vec3(0, 0, 360), {.Seconds = 1, .Easing = Ease::OutSine, .Rounds = Motion::Endless});
}

void NetWorkWaitingPage::Disabled()
{
    UIPage::Disabled();
    _spinTween.Stop();
}

void NetWorkWaitingPage::Update()
{
    // Unscaled time keeps the limit in real seconds, so with 20 a paused or sped-up game doesn't
    // shift it.
    _timer += FrameTime().Unscaled;
    if (_timer >= _maxTime) {
        _timer = 0;
        CloseSelf();
    }
}

} // namespace AppLogic
