/*
 * Runs the help pop-up: an opening animation, then an endless loop of a filling bar. The close
 * buttons stay off until the bar has been full for the first time. Opening resets all of this and
 * closing stops it, so each visit starts from the beginning.
 */
#include "liveops/rank/RankRewardTipsPopPage.h"

#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "liveops/rank/RankManager.h"
#include "platform/motion/Sequence.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void RankRewardTipsPopPage::Created()
{
    UIPage::Created();
    for (const Link<Button>& button : {BtnClose, BtnBgClose})
        OnClickWithSound(*button, AudioClipName::CloseUI, [this] { CloseSelf(); });
}

void RankRewardTipsPopPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    _season->SetText(UiUtility::GetText("RankTips_Season", RankManager::LastRewardedPlace()));
    LetClose(false);
    lightGo->SetActive(false);
    process->SetFillAmount(0);
    acAnimator->PoseAt(0);
}

void RankRewardTipsPopPage::OnOpenAfter()
{
    // The loop starts from the animation's end callback, so the two do not run at once.
    acAnimator->Play([this] { StartTweenLoop(); });
}

void RankRewardTipsPopPage::OnCloseBefore()
{
    UIPage::OnCloseBefore();
    acAnimator->Stop();
    // The loop has no end of its own and has to be stopped here.
    _tween.Stop();
    LetClose(false);
}

void RankRewardTipsPopPage::StartTweenLoop()
{
    // One round takes 1.7 seconds: 1.2 to fill and 0.5 with the light on. Later rounds call
    // `LetClose(true)` again, which changes nothing.
    _tween = Sequence({.Endless = true})
                 .Call([this] { lightGo->SetActive(false); })
                 .Then(FillTo(*process, 0, 1, {.Seconds = 1.2f, .Easing = Ease::Linear}))
                 .Call([this] {
                     lightGo->SetActive(true);
                     LetClose(true);
                 })
                 .Wait(0.5f);
}

void RankRewardTipsPopPage::LetClose(bool isAllowed)
{
    BtnClose->Object().SetActive(isAllowed);
    BtnBgClose->SetInteractable(isAllowed);
}

} // namespace AppLogic
