/*
 * Keeps the battle pass entry in step with the current pass. Every listened event and each SetData
 * call ends in Refresh, which first settles the height and the slide, and fills the panels only if
 * the entry is to be seen. Slide remembers the last state in _isShow, so repeated refreshes don't
 * restart the motion.
 */
#include "liveops/battlepass/BattlePassEntry.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "framework/audio/ClickSound.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassSystemState.h"
#include "platform/core/Text.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/text/Label.h"
#include "sim/SimEvents.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

void BattlePassEntry::Created()
{
    Component::Created();
    OnClickWithSound(*button, [] {
        BattlePassSystemState::TryGoTo(/*pushToStack=*/true);
        AnalyticsManager::OnSeasonPassPurchase("click_button");
    });
}

void BattlePassEntry::Enabled()
{
    Listen<CurrBattlePassStateChangeEvent, ClaimBattlePassRewardEvent, GetBattlePassExpEvent, CurrBattlePassLevelUp,
        CurrBattlePassUnlockedEvent, EntryLevelPostEvent>([this] { Refresh(); });
    Refresh();
}

void BattlePassEntry::SetData(bool forceHide)
{
    _isForcedHidden = forceHide;
    Refresh();
}

void BattlePassEntry::Refresh()
{
    const BattlePassManager& passes = App::Instance().BattlePassManager();
    UiRect& place = *Object().Get<UiRect>();
    // Only the lock takes the height away. An entry that is forced hidden slides out but keeps its
    // place in the column.
    place.SetHeight(passes.IsUnlock() ? place.AuthoredSize().y : 0); // the column closes the gap
    Slide(passes.IsUnlock() && !_isForcedHidden);
    // Slide has just set _isShow, so it holds a value here. Going on means that the system is
    // unlocked, which the dereference of the current pass below relies on.
    if (!*_isShow)
        return;

    const BattlePassModel& pass = *passes.CurrBattlePass();
    const bool isSettlement = pass.CurrState == BattlePassState::Settlement;
    const bool hasRewards = passes.HasRewardsToClaimForCurrentBattlePass();
    ClaimableRewardAlert->SetActive(hasRewards);
    UpperPanel_DefaultPanel->SetActive(!isSettlement);
    UpperPanel_SettlementPanel->SetActive(isSettlement);
    // The function checks the lock for itself, as the pass may have been locked again by the time
    // it is called.
    _timeLeft->Follow([&passes] { return passes.IsUnlock() ? passes.GetCurrStateRemainingTime() : 0; });

    // Exactly one of the next three is on: the text during settlement, otherwise the reward alert,
    // then the maximum-level panel, and the text if neither applies.
    BottomBar_ClaimableRewardExistAlertPanel->SetActive(!isSettlement && hasRewards);
    BottomBar_MaxLevelPanel->SetActive(!isSettlement && !hasRewards && pass.IsMaxLevel());
    _progressText->Object().SetActive(isSettlement || (!hasRewards && !pass.IsMaxLevel()));
    if (isSettlement)
        ShowProgress(passes.GetCurrBattlePassClaimedRewardCount(), passes.GetCurrBattlePassRewardCount());
    else
        ShowProgress(pass.CurrExp, pass.ExpRequired());
}

void BattlePassEntry::ShowProgress(int count, int total)
{
    _progressText->SetText(Fill("{0}/{1}", count, total));
    // 3 of 10 fills 0.3. A total of 0 gives an empty bar instead of a division by zero.
    BottomBar_ProgressSlider->SetValue(total > 0 ? static_cast<float>(count) / static_cast<float>(total) : 0);
}

void BattlePassEntry::Slide(bool isShow)
{
    constexpr float HiddenX = -300, InSeconds = 0.35f, OutSeconds = 0.5f;
    // Empty before the first call, and an empty optional equals neither true nor false, so the
    // first call always places the entry.
    const std::optional<bool> wasShown = std::exchange(_isShow, isShow);
    if (wasShown == isShow)
        return;
    // The test asks whether there was an earlier state, not whether it was true. An entry that
    // starts hidden thus gets 0 seconds and doesn't slide out in view; later hiding takes 0.5 and
    // showing 0.35.
    const Motion motion{.Seconds = isShow ? InSeconds : (wasShown ? OutSeconds : 0)};
    _slide = MoveX(*battlePassEntryTransform, isShow ? 0 : HiddenX, motion);
    _fade = Fade(button->Object().GetOrAdd<UiGroup>(), isShow ? 1 : 0, motion); // its edge stays on the screen
}

} // namespace AppLogic
