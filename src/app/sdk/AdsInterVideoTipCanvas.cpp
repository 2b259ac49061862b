/*
 * Shows a notice, runs its action after one second and hides it after one and a half, by polling
 * the real clock in Update.
 */
#include "app/sdk/AdsInterVideoTipCanvas.h"

#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"

namespace AppLogic {

void AdsInterVideoTipCanvas::Created()
{
    Host::Current().Scenes().KeepAlive(Object());
    Object().SetActive(false);
}

void AdsInterVideoTipCanvas::Show(std::function<void()> onFullScreenVideoTipShowed)
{
    _onFullScreenVideoTipShowed = std::move(onFullScreenVideoTipShowed);
    // Showing again restarts both limits and replaces an action that hasn't run yet.
    _openTime = Host::Current().Clock().RealSeconds();
    Object().SetActive(true);
}

void AdsInterVideoTipCanvas::Update()
{
    constexpr double ActionAfter = 1, HideAfter = 1.5;
    const double shownFor = Host::Current().Clock().RealSeconds() - _openTime;
    // Taken out before it runs, so later frames don't repeat it. If a slow frame passes both
    // limits at once, the action still runs before the notice hides.
    if (shownFor > ActionAfter && _onFullScreenVideoTipShowed)
        std::exchange(_onFullScreenVideoTipShowed, nullptr)();
    if (shownFor > HideAfter)
        Object().SetActive(false);
}

} // namespace AppLogic
