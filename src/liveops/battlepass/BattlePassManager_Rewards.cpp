#include "liveops/battlepass/BattlePassManager.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "platform/core/Log.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {
namespace {

using enum BattlePassRewardType;

constexpr int LuxuryLevels = 10;
constexpr std::string_view AnalyticsSource = "seasonpass_rewards";
constexpr std::string_view AnalyticsTrackNames[] = {"free", "premium", "luxury"};

const char* WhyNotClaimable(
    const BattlePassModel& pass, BattlePassRewardType track, const BattlePassRewardModel& reward)
{
    if (!pass.IsOpen())
        return "通行证未解锁";
    if (reward.HasBeenCollected)
        return "奖励已领取";
    if (!pass.HasTrack(track))
        return track == Luxury ? "豪华挡位未解锁" : "高级挡位未解锁";
    return pass.Level < reward.BattlePassLevelRequired ? "通行证等级不足" : nullptr;
}

void Pay(BattlePassRewardType track, const BattlePassRewardModel& reward, Ref<SceneObject> flyFrom)
{
    using enum GameCurrencyType;
    const Rewards prize{reward.Prize()};
    const RewardsDisplayData granted = RewardUtility::Grant(prize, /*dataAnalysisSource=*/{}, /*isSendMessage=*/true);
    if (reward.Reward) {
        RewardUtility::Report(prize, AnalyticsSource, /*currencies=*/{});
        GameMessageManager::OpenRewardsDialogPage(granted);
    } else {
        RewardUtility::Report(prize, AnalyticsSource, {Cash, Diamond, Wrench, SliverWrench, GoldenWrench});
        AnalyticsManager::OnSeasonPass(reward.BattlePassLevelRequired, AnalyticsTrackNames[static_cast<size_t>(track)]);
        RewardUtility::PlayClaimEffect(granted, flyFrom);
    }
}

const GoodsItemInfo& GoodsOf(const BattlePassModel& pass, BattlePassRewardType track)
{
    return *(track == Luxury ? pass.Info.LuxuryGradeGoodsItemId_Ref : pass.Info.PremiumGradeGoodsItemId_Ref);
}

} // namespace

bool BattlePassManager::TryClaimCurrBattlePassReward(BattlePassRewardType track, int level, Ref<SceneObject> flyFrom)
{
    BattlePassRewardModel& reward = _currBattlePass->LevelsData.at(level - 1).RewardOf(track);
    if (const char* refusal = WhyNotClaimable(*_currBattlePass, track, reward)) {
        Log::Info(refusal);
        return false;
    }

    RecordTransaction transaction(ETransactionName::BattlePassPurchase, /*isEssential=*/true);
    reward.HasBeenCollected = true;
    Pay(track, reward, flyFrom);
    MessageSystem::Send(ClaimBattlePassRewardEvent{});
    return true;
}

void BattlePassManager::UnlockCurrBattlePassPremium(int simLevelId)
{
    if (BattlePassModel* pass = FindBattlePass(simLevelId)) {
        RecordTransaction transaction(ETransactionName::BattlePassPurchase, /*isEssential=*/true);
        pass->HasUnlockedPremium = true;
    }
    MessageSystem::Send(CurrBattlePassUnlockedEvent{});
}

void BattlePassManager::UnlockCurrBattlePassLuxury(int simLevelId)
{
    if (BattlePassModel* pass = FindBattlePass(simLevelId)) {
        RecordTransaction transaction(ETransactionName::BattlePassPurchase, /*isEssential=*/true);
        pass->HasUnlockedLuxury = true;
        TryBattlePassLevelUp(*pass, LuxuryLevels);
    }
    MessageSystem::Send(CurrBattlePassUnlockedEvent{});
}

void BattlePassManager::StartPurchaseBattlePass(
    BattlePassRewardType track, std::function<void()> onPurchaseSuccess) const
{
    if (IsUnlock() && !_currBattlePass->HasTrack(track))
        App::Instance().GoodsItemManager().StartPurchaseGoodsItem(
            GoodsOf(*_currBattlePass, track).Id, /*showRewardsDialog=*/false, std::move(onPurchaseSuccess));
}

std::string BattlePassManager::GetCurrentSimLevelBattlePassIAPPriceStr(BattlePassRewardType track) const
{
    if (!_currBattlePass || track == Free)
        return {};
    const std::optional<IAPID> product = GoodsOf(*_currBattlePass, track).IAPId;
    return product ? App::Instance().IAPManager().GetPriceStr(*product) : std::string();
}

int BattlePassManager::GetCurrBattlePassRewardCount() const
{
    return _currBattlePass->LevelCap * static_cast<int>(BattlePassTracks.size());
}

Rewards BattlePassManager::GetCurrBattlePassRewardsData(BattlePassRewardType track) const
{
    Rewards rewards;
    for (const BattlePassLevelModel& level : _currBattlePass->LevelsData)
        rewards.push_back(level.RewardOf(track).Prize());
    return SummedUp(rewards);
}

} // namespace AppLogic
