#include "liveops/battlepass/BattlePassRewardArea.h"

#include "app/App.h"
#include "app/utility/GameItemUtility.h"
#include "framework/audio/AudioManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassPage.h"
#include "platform/ui/controls/Button.h"
#include "progression/guides/TutorialUiRef.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {

void BattlePassRewardBtn::Created()
{
    Component::Created();
    button->OnClick([this] { OnBtnClick(); });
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
    _cell->Show(reward.Reward ? Reward(reward.Reward) : Reward(reward.Reward_Currency.value()), state);

    if (auto* guideRef = Object().Get<TutorialUiRef>()) {
        if (_level == 1)
            guideRef->RegisterId("BattlePassFreeReward1");
        else
            guideRef->Withdraw();
    }
}

void BattlePassRewardBtn::OnBtnClick()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    BattlePassManager& passes = App::Instance().BattlePassManager();
    if (!passes.CurrBattlePass()->HasTrack(_track))
        return Object().OnSelfOrAbove<BattlePassPage>()->OpenBattlePassPurchasePopPage(_track);

    // Taken before the claim, after which the aircraft is owned and the pinned row may show another level.
    const BattlePassRewardModel& reward = passes.CurrBattlePass()->LevelsData.at(_level - 1).RewardOf(_track);
    const RewardsDisplayData granted = reward.Reward
        ? RewardsDisplayData{{}, {reward.Reward}, {GameItemUtility::IsDuplicate(*reward.Reward)}}
        : RewardsDisplayData{{reward.Reward_Currency.value()}, {}, {}};
    if (passes.TryClaimCurrBattlePassReward(_track, _level))
        RewardUtility::PlayClaimEffect(granted, Object());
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
