/*
 * Plays the short overlay in which rank points fly to the bar, the bar fills, and the page fades
 * out and switches itself off. One tween slot holds the whole show, so a new gain cuts off the one
 * still running.
 */
#include "liveops/rank/RankPointsPage.h"

#include "app/App.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "liveops/rank/RankManager.h"
#include "platform/motion/Sequence.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"

namespace AppLogic {

void RankPointsPage::ShowProgressAnim(SceneObject& startTransform, float oldProcess)
{
    const App& app = App::Instance();
    // Must come first: the end of an old show would otherwise switch the page off during the new
    // one. A page that is still visible keeps its alpha, and only a hidden one fades in from 0.
    _progressTweenSequence.Stop();
    if (!Object().IsActive())
        CanvasGroup().Alpha = 0;
    Object().SetActive(true);
    Phase->Refresh();
    app.CurrencyEffectHelper->FlyItem(FlyEffectsType::RankPoints, {.Start = startTransform, .End = *EndPos});

    Picture& bar = *Phase->ProcessSliced;
    SceneObject& reward = Phase->HaveReward->Object();
    // `Refresh` has already set the bar to its new value, which is read here before the bar is put
    // back. Going from 0.4 to 0.7, the bar jumps back to 0.4 and then fills to 0.7.
    const float from = std::min(oldProcess, 1.f), to = bar.FillAmount();
    bar.SetFillAmount(from);
    reward.SetLocalScale(Vec3(1));

    Sequence show;
    show.Then(Fade(CanvasGroup(), 1, {.Seconds = 0.2f}));
    show.Then(FillTo(bar, from, to, {.Seconds = 1.2f, .Easing = Ease::OutQuint}));
    if (app.RankManager().IsCanTaskReward()) {
        show.Call([this] { ParticleEffect->Play(); });
        show.Then(Scale(reward, 1.2f, {.Seconds = 0.2f, .Shape = &RewardScaleCurve}));
    }
    show.Wait(0.5f).Then(Fade(CanvasGroup(), 0, {.Seconds = 0.3f})).Call([this] { Object().SetActive(false); });
    _progressTweenSequence = show;
}

} // namespace AppLogic
