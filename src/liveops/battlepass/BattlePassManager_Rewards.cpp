#include "liveops/battlepass/BattlePassManager.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/TableManager.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "platform/core/Log.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"

#include <algorithm>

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

void ReportGain(GameCurrencyNum gain)
{
    using enum GameCurrencyType;
    if (gain.Type == Cash)
        AnalyticsManager::OnCashGet(AnalyticsSource, gain.Num);
    else if (gain.Type == Diamond)
        AnalyticsManager::OnGemGet(AnalyticsSource, gain.Num);
    else if (gain.Type == Wrench || gain.Type == SliverWrench || gain.Type == GoldenWrench)
        AnalyticsManager::OnWrenchgetGet(AnalyticsSource, gain.Type, gain.Num);
}

void Grant(BattlePassRewardType track, const BattlePassRewardModel& reward)
{
    if (reward.Reward) {
        GameItemUtility::Add(*reward.Reward, /*dataAnalysisSource=*/{}, /*isSendMessage=*/true);
        if (const auto* aircraft = reward.Reward->As<GameItemAircraft>())
            AnalyticsManager::OnAircraftGet(
                aircraft->AircraftId, AnalyticsSource, aircraft->AircraftId_Ref->QualityType);
    } else if (reward.Reward_Currency) {
        GameCurrencyUtility::Add(*reward.Reward_Currency);
        ReportGain(*reward.Reward_Currency);
        AnalyticsManager::OnSeasonPass(reward.BattlePassLevelRequired, AnalyticsTrackNames[static_cast<size_t>(track)]);
    }
}

const GoodsItemInfo& GoodsOf(const BattlePassModel& pass, BattlePassRewardType track)
{
    return *(track == Luxury ? pass.Info.LuxuryGradeGoodsItemId_Ref : pass.Info.PremiumGradeGoodsItemId_Ref);
}

} // namespace

bool BattlePassManager::TryClaimCurrBattlePassReward(BattlePassRewardType track, int level)
{
    BattlePassRewardModel& reward = _currBattlePass->LevelsData.at(level - 1).RewardOf(track);
    if (const char* refusal = WhyNotClaimable(*_currBattlePass, track, reward)) {
        Log::Info(refusal);
        return false;
    }

    RecordTransaction transaction(ETransactionName::BattlePassPurchase, /*isEssential=*/true);
    reward.HasBeenCollected = true;
    Grant(track, reward);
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

std::vector<GameCurrencyNum> BattlePassManager::GetCurrBattlePassCurrencyRewardsData(BattlePassRewardType track) const
{
    std::vector<GameCurrencyNum> sums;
    for (const BattlePassLevelModel& level : _currBattlePass->LevelsData) {
        const std::optional<GameCurrencyNum>& amount = level.RewardOf(track).Reward_Currency;
        if (!amount)
            continue;
        if (const auto sum = std::ranges::find(sums, amount->Type, &GameCurrencyNum::Type); sum != sums.end())
            sum->Num += amount->Num;
        else
            sums.push_back(*amount);
    }
    return sums;
}

std::vector<OneOf<GameItem>> BattlePassManager::GetCurrBattlePassGameItemRewardsData(BattlePassRewardType track) const
{
    std::vector<OneOf<GameItem>> items;
    for (const BattlePassLevelModel& level : _currBattlePass->LevelsData) {
        if (const auto& item = level.RewardOf(track).Reward)
            items.push_back(item);
    }
    return items;
}

} // namespace AppLogic
