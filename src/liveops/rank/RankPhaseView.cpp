/*
 * Shows the progress towards the current milestone and its reward, read afresh from `RankManager`
 * at each `Refresh`.
 */
#include "liveops/rank/RankPhaseView.h"

#include "app/App.h"
#include "config/rows/Leaderboard.h"
#include "liveops/rank/RankManager.h"

namespace AppLogic {

void RankPhaseView::Refresh()
{
    const RankManager& rank = App::Instance().RankManager();
    ProcessText->SetText(rank.GetProceeDisplayString());
    // Progress can pass the goal, so 1.3 is drawn as a full bar.
    ProcessSliced->SetFillAmount(std::min(rank.GetProceePerfect(), 1.f));

    const RankPhaseRewardInfo* phase = rank.GetCurrentPhaseDataInfo();
    HaveReward->Object().SetActive(phase != nullptr);
    RewardDone->SetActive(phase == nullptr);
    // Null means that there is no current milestone: the done mark then replaces the reward cell.
    // Otherwise the first reward stands for the whole milestone, so its list must not be empty.
    if (phase) {
        HaveReward->Show(RewardsOf(phase->Rewards, phase->GameItemReward).front(),
            rank.IsCanTaskReward() ? RewardState::Claimable : RewardState::Shown);
    }
}

} // namespace AppLogic
