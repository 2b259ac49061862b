/*
 * Drives the leaderboard page: rows, countdown, milestone panel and the bubble with the big
 * reward. Opening fills everything once, and after that rank events refresh the rows and the panel
 * separately. The bubble is tied to the UI selection: `ShowBigArea` selects it, and `Update`
 * shrinks it once the selection has gone elsewhere.
 */
#include "liveops/rank/RankPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/rows/Leaderboard.h"
#include "framework/audio/ClickSound.h"
#include "liveops/rank/RankManager.h"
#include "platform/motion/Sequence.h"
#include "platform/ui/UiSystem.h"
#include "sim/SimEvents.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void RankPage::Created()
{
    StatePage::Created();
    OnClickWithSound(
        *BtnRankTips, AudioClipName::CloseUI, [] { UIManager::Instance().OpenPage(UIPageId::RankRewardTipsPopPage); });
    BtnShowBigRewardArea->OnClick([this] { ShowBigArea(); });
    btnLadderGiftPhaseReward->OnClick(
        [this] { App::Instance().RankManager().RankPhaseTakeReward(btnLadderGiftPhaseReward->Object()); });
}

void RankPage::Enabled()
{
    StatePage::Enabled();
    // A score gain or a new season also moves the milestone, so those two events are in both
    // lists. Robot changes and a new name touch the rows alone.
    Listen<RankManager::RankFakerPlayerChangeEvent, RankManager::PlayerScoreAddEvent, RankManager::NewRankStartEvent,
        RankManager::NewRankEndEvent, PlayerNameChangeEvent>([this] { _scroller->RefreshData(); });
    Listen<RankManager::PlayerScoreAddEvent, RankManager::NewRankStartEvent, RankManager::RankPhaseTakeRewardEvent>(
        [this] { RefreshRewardPhasePanel(); });
}

void RankPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    App::Instance().AccountManager().CheckDay();
    TimeLeft->Follow([] { return App::Instance().RankManager().GetRankTimeLeft(); });
    _scroller->RefreshData();
    // `RefreshData` rebuilds the grid at its old position, so a reopened page needs this jump to
    // start from the first row.
    _scroller->JumpToTop();
    RefreshRewardPhasePanel();
    // The bubble starts at nothing, because `ShowBigArea` grows it from 0 once the page is open.
    BigRewardArea->SetLocalScale(Vec3(0));
}

void RankPage::RefreshRewardPhasePanel()
{
    Phase->Refresh();
    if (App::Instance().RankManager().IsCanTaskReward()) {
        RewardAnimPlay->Play();
    } else {
        RewardAnimPlay->Stop();
        // Stopping alone could leave the reward in the middle of its animation, so it is put back
        // to the first pose.
        RewardAnimPlay->PoseAt(0);
    }
}

void RankPage::ShowBigArea()
{
    BigRewardItem->Show(*RankManager::GetBigRewardData().Rewards);
    UiSystem::Get().Select(BigRewardArea.Get());
    _isBigAreaShown = true;
    _bigAreaScale = Sequence()
                        .Then(Scale(*BigRewardArea, 0.f, 1.f, {.Seconds = 0.33f, .Easing = Ease::OutBack}))
                        .Wait(0.5f)
                        .Call([this] {
                            // After about 0.83 seconds (0.33 growing, 0.5 waiting) the bubble
                            // gives up the selection, and `Update` does the closing. If something
                            // else is selected by then, that selection is left alone.
                            if (UiSystem::Get().SelectedObject() == BigRewardArea.Get())
                                UiSystem::Get().Select(nullptr);
                        });
}

// The bubble closes when it loses the selection: by itself, or sooner to a tap.
void RankPage::Update()
{
    if (!_isBigAreaShown || UiSystem::Get().SelectedObject() == BigRewardArea.Get())
        return;
    // Cleared first, so that the shrinking starts once per showing and not again on each later
    // update.
    _isBigAreaShown = false;
    _bigAreaScale = Scale(*BigRewardArea, 0.f, {.Seconds = 0.3f, .Easing = Ease::OutCubic});
}

} // namespace AppLogic
