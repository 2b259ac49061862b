#include "liveops/growthfund/GrowthFundManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "config/rows/GrowthFund.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {

static bool IsFreeGrade(int gradeId)
{
    return dynamic_cast<const GrowthFundGradeFree*>(TableManager::Tables().TbGrowthFundGrade.GetOrDefault(gradeId));
}

void GrowthFundManager::Init()
{
    for (const GrowthFundInfo& fund : TableManager::Tables().TbGrowthFund.DataList())
        _funds.emplace_back(fund);
    std::ranges::sort(_funds, {}, [](const GrowthFundModel& fund) { return fund.Info().UIPriority; });

    _hasAnnouncedUnlock = IsSystemUnlock();
    _subscriptions.Add<GlobalRatingChangeEvent>([this] {
        if (IsSystemUnlock() && !std::exchange(_hasAnnouncedUnlock, true))
            MessageSystem::Send(GrowthFundSystemUnlockEvent{});
        UpdateRedDotHint();
    });
    UpdateRedDotHint();
}

int GrowthFundManager::SystemUnlockGlobalLevel() const
{
    return TableManager::Tables().TbGrowthFundSystemConfig->UnlockGlobalLevel;
}

bool GrowthFundManager::IsSystemUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= SystemUnlockGlobalLevel();
}

void GrowthFundManager::MarkGrowthFundSystemEnter()
{
    _hasPageBeenSeen = true;
    UpdateRedDotHint();
}

bool GrowthFundManager::IsGradeValid(int gradeId) const
{
    return IsFreeGrade(gradeId) || IsGradePurchased(gradeId);
}

GrowthFundTargetState GrowthFundManager::GetTargetState(const GrowthFundTargetModel& target) const
{
    const App& app = App::Instance();
    if (const auto map = _paidTargetIds.find(app.SimManager().TargetLevelId()); map != _paidTargetIds.end()) {
        const auto grade = map->second.find(target.BelongedGradeId);
        if (grade != map->second.end() && grade->second.contains(target.Info->Id))
            return GrowthFundTargetState::Claimed;
    }
    return app.AccountManager().GlobalRating() >= target.Info->TargetGlobalRating ? GrowthFundTargetState::WaitingClaim
                                                                                  : GrowthFundTargetState::Locked;
}

bool GrowthFundManager::CanClaim(const GrowthFundTargetModel& target) const
{
    return GetTargetState(target) == GrowthFundTargetState::WaitingClaim && IsGradeValid(target.BelongedGradeId);
}

bool GrowthFundManager::HasTargetToClaim(const GrowthFundTargetGroupModel& group) const
{
    return (group.FreeTargetModel && CanClaim(*group.FreeTargetModel))
        || (group.IAPTargetModel && CanClaim(*group.IAPTargetModel));
}

bool GrowthFundManager::HasTargetToClaim(const GrowthFundModel& fund) const
{
    return std::ranges::any_of(
        fund.GetAllTargetGroupModel(), [this](const auto& group) { return HasTargetToClaim(group); });
}

bool GrowthFundManager::TryClaimTargetReward(const GrowthFundTargetModel& target, Ref<SceneObject> flyFrom)
{
    if (!CanClaim(target))
        return false;

    const App& app = App::Instance();
    const int mapId = app.SimManager().TargetLevelId();
    if (target.IsAds)
        return app.AdEventManager().TryCallAdEvent(AdEventId::GrowthFundClaim,
            [this, mapId, target, flyFrom] { ApplyTargetReward(mapId, target, RewardUtility::IfShown(flyFrom)); });
    ApplyTargetReward(mapId, target, flyFrom);
    return true;
}

void GrowthFundManager::ApplyTargetReward(int mapId, const GrowthFundTargetModel& target, Ref<SceneObject> flyFrom)
{
    RecordTransaction transaction(ETransactionName::GrowthFundClaimReward, /*isEssential=*/true);
    if (!_paidTargetIds[mapId][target.BelongedGradeId].insert(target.Info->Id).second)
        return;

    RewardUtility::Pay({target.Info->GameCurrencyReward}, "growth_fund_rewards", flyFrom);
    AnalyticsManager::OnGrowthFundRewardApplied(target.BelongedGradeId, IsFreeGrade(target.BelongedGradeId));
    MessageSystem::Send(GrowthFundChangeEvent{});
    UpdateRedDotHint();
}

void GrowthFundManager::StartPurchaseGrowthFundIAPGrade(const GrowthFundModel& fund)
{
    if (!IsGradePurchased(fund.Info().IAPGradeId))
        App::Instance().GoodsItemManager().StartPurchaseGoodsItem(
            fund.IAPGrade().GoodsItemId, /*showRewardsDialog=*/false);
}

void GrowthFundManager::UnlockIAPGrade(int gradeId)
{
    if (!TableManager::Tables().TbGrowthFundGrade.GetOrDefault(gradeId) || IsFreeGrade(gradeId))
        return;

    RecordTransaction transaction(ETransactionName::GrowthFundGradePurchase, /*isEssential=*/true);
    _purchasedGradeIdSet.insert(gradeId);
    MessageSystem::Send(GrowthFundChangeEvent{});
    UpdateRedDotHint();
}

void GrowthFundManager::UpdateRedDotHint() const
{
    const auto pays = [this](const GrowthFundModel& fund) { return HasTargetToClaim(fund); };
    App::Instance().GameUIHintManager().SetPermanentStateHint(
        HintId, !_funds.empty() && IsSystemUnlock() && (!_hasPageBeenSeen || std::ranges::any_of(_funds, pays)));
}

void GrowthFundManager::Load(const GameRecord& record)
{
    const GrowthFundSystemRecord& saved = record.GrowthFundSystemRecord;
    for (const auto& [mapId, map] : saved.SimLevelGrowthFundRecords) {
        for (const auto& [gradeId, grade] : map.GradeRecords)
            _paidTargetIds[mapId][gradeId] = grade.RewardAppliedTargetIdSet;
    }
    _purchasedGradeIdSet = saved.PurchasedGradeIdSet;
}

void GrowthFundManager::Save(GameRecord& record)
{
    std::map<int, GrowthFundRecord> maps;
    for (const auto& [mapId, grades] : _paidTargetIds) {
        std::map<int, GrowthFundGradeRecord> gradeRecords;
        for (const auto& [gradeId, targetIds] : grades)
            gradeRecords[gradeId] = {targetIds};
        maps[mapId] = {std::move(gradeRecords)};
    }
    record.GrowthFundSystemRecord = {GrowthFundSystemVersion::Init, std::move(maps), _purchasedGradeIdSet};
}

} // namespace AppLogic
