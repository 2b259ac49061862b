#include "shop/GoodsItemManager.h"

#include "app/App.h"
#include "app/account/GlobalRating.h"
#include "app/ads/AdEventManager.h"
#include "app/utility/ConditionUtility.h"
#include "config/TableManager.h"
#include "fleet/AircraftEvents.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/Log.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {

void GoodsItemManager::Init()
{
    for (const GoodsItemInfo& info : TableManager::Tables().TbGameGoods.DataList())
        _models.push_back({info, LockPhaseOf(info)});

    _subscriptions.Add<GlobalRatingChangeEvent>([this] { OnGlobalRatingChange(); });
    _subscriptions.Add<ShopPackPushTimingEvent>(
        [this](const ShopPackPushTimingEvent& e) { OnPushTiming(e.PushTimingTypeId); });
    _subscriptions.Add<AdWatchedEvent>([this] { OnAdWatched(); });
    _subscriptions.Add<AircraftUnlockEvent>(
        [] { MessageSystem::Send(ExtPackContainerUpdateEvent{}); }); // its pack is off sale
}

void GoodsItemManager::Update()
{
    const int64_t second = AppTimeUtil::GetNowSecond();
    if (std::exchange(_lastUpdateSecond, second) != second && UpdateLockPhases())
        MessageSystem::Send(ExtPackContainerUpdateEvent{});
}

void GoodsItemManager::OnGlobalRatingChange()
{
    if (!App::Instance().InitCompleted()) // the stars are still being counted, and conditions may ask the map
        return;
    UpdateLockPhases();
    MessageSystem::Send(ExtPackContainerUpdateEvent{});
    TriggerShopPackPushTiming(ShopPackPushTiming_ReachPlayerLevel::TypeId);
}

bool GoodsItemManager::UpdateLockPhases()
{
    bool anyChanged = false;
    for (GoodsItemModel& goods : _models) {
        if (goods.CurrentLockPhase == GoodsItemLockPhase::Locked
            && ConditionUtility::Check(goods.Info.UnlockConditions)) {
            RecordTransaction transaction(ETransactionName::GoodsItemUnlock, /*isEssential=*/true);
            _record.GoodsItemUnlockRecords[goods.Id()] = {goods.Id(), AppTimeUtil::GetNow()};
        }
        const GoodsItemLockPhase phase = LockPhaseOf(goods.Info);
        anyChanged |= std::exchange(goods.CurrentLockPhase, phase) != phase;
    }
    return anyChanged;
}

GoodsItemLockPhase GoodsItemManager::LockPhaseOf(const GoodsItemInfo& info) const
{
    if (info.NeedUnlcok && !UnlockTimeOf(info.Id))
        return GoodsItemLockPhase::Locked;
    return SecondsOnSaleLeft(info) == 0.0 ? GoodsItemLockPhase::Expired : GoodsItemLockPhase::Unlocked;
}

std::optional<double> GoodsItemManager::UnlockTimeOf(int goodsId) const
{
    const auto unlock = _record.GoodsItemUnlockRecords.find(goodsId);
    if (unlock == _record.GoodsItemUnlockRecords.end() || !std::isfinite(unlock->second.UnlockTimeStamp))
        return std::nullopt;
    return unlock->second.UnlockTimeStamp;
}

std::optional<double> GoodsItemManager::SecondsOnSaleLeft(const GoodsItemInfo& info) const
{
    const std::optional<double> unlockTime = UnlockTimeOf(info.Id);
    if (!unlockTime || !info.UnlockDuration)
        return std::nullopt;
    const double duration = *info.UnlockDuration * 60.0;
    return std::max(0.0, duration - std::max(0.0, AppTimeUtil::GetNow() - *unlockTime));
}

void GoodsItemManager::Load(const GameRecord& record)
{
    _record = record.GoodsItemSystemRecord;
}

void GoodsItemManager::Save(GameRecord& record)
{
    record.GoodsItemSystemRecord = _record;
    record.GoodsItemSystemRecord.Version = GoodsItemRecordVersion::Init;
}

void GoodsItemManager::ResetOnDayPass()
{
    RecordTransaction transaction(ETransactionName::GoodsItemReplenish, /*isEssential=*/true);
    for (auto& [goodsId, purchase] : _record.GoodsItemPurchaseRecords) {
        const GoodsItemModel* goods = TryGetGoodsItemModel(goodsId);
        if (goods && goods->Info.ReplenishType == GoodsReplenishType::Everyday)
            purchase.PurchasedTimes = 0;
    }
    ResetDailyPushes();
    MessageSystem::Send(ExtPackContainerUpdateEvent{});
}

const GoodsItemModel* GoodsItemManager::TryGetGoodsItemModel(int goodsId) const
{
    const auto found = std::ranges::find(_models, goodsId, &GoodsItemModel::Id);
    return found == _models.end() ? nullptr : &*found;
}

std::vector<const GoodsItemModel*> GoodsItemManager::ModelsOf(std::span<const int> goodsIds) const
{
    std::vector<const GoodsItemModel*> models;
    for (const int id : goodsIds) {
        if (const GoodsItemModel* model = TryGetGoodsItemModel(id))
            models.push_back(model);
    }
    return models;
}

int GoodsItemManager::GetGoodsQuantityLeft(int goodsId) const
{
    const GoodsItemInfo* info = TableManager::Tables().TbGameGoods.GetOrDefault(goodsId);
    if (!info) {
        Log::Info("No goods have the id " + std::to_string(goodsId));
        return 0;
    }
    if (info->Quantity < 0)
        return UnlimitedQuantity;
    const auto purchase = _record.GoodsItemPurchaseRecords.find(goodsId);
    const int bought = purchase == _record.GoodsItemPurchaseRecords.end() ? 0 : purchase->second.PurchasedTimes;
    return info->Quantity - std::clamp(bought, 0, info->Quantity);
}

} // namespace AppLogic
