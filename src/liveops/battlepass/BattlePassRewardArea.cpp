#include "liveops/battlepass/BattlePassRewardArea.h"

#include "app/App.h"
#include "framework/audio/ClickSound.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassPage.h"
#include "platform/ui/controls/Button.h"
#include "progression/guides/TutorialUiRef.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void BattlePassRewardBtn::Created()
{
    Component::Created();
    OnClickWithSound(*button, [this] { OnBtnClick(); });
}

void BattlePassRewardBtn::Disabled()
{
    if (auto* guideRef = Object().Get<TutorialUiRef>())
        guideRef->Withdraw();
}

void BattlePassRewardBtn::SetData(
    const BattlePassModel& pass, const BattlePassLevelModel& level, BattlePassRewardType track)
{
    _track = track;
    _level = level.Level();

    const BattlePassRewardModel& reward = level.RewardOf(track);
    const RewardState state = pass.Level < _level ? RewardState::Locked
        : reward.HasBeenCollected                 ? RewardState::Claimed
                                                  : RewardState::Claimable;
    _cell->Show(reward.Prize(), state);

    if (auto* guideRef = Object().Get<TutorialUiRef>()) {
        if (_level == 1)
            guideRef->RegisterId("BattlePassFreeReward1");
        else
            guideRef->Withdraw();
    }
}

void BattlePassRewardBtn::OnBtnClick()
{
    BattlePassManager& passes = App::Instance().BattlePassManager();
    if (passes.CurrBattlePass()->HasTrack(_track))
        passes.TryClaimCurrBattlePassReward(_track, _level, Object());
    else
        Object().OnSelfOrAbove<BattlePassPage>()->OpenBattlePassPurchasePopPage(_track);
}

void BattlePassRewardArea::SetData(const BattlePassModel& pass, int index)
{
    const BattlePassLevelModel& level = pass.LevelsData.at(index);
    Stop->Show(std::to_string(level.Level()), /*isReached=*/index < pass.Level);
    rewardBtn_free->SetData(pass, level, BattlePassRewardType::Free);
    rewardBtn_premium->SetData(pass, level, BattlePassRewardType::Premium);
    rewardBtn_luxury->SetData(pass, level, BattlePassRewardType::Luxury);
}

} // namespace AppLogic
