#include "shop/GoodsItemManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/ConditionUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/CountUp.h"
#include "records/RecordTransaction.h"
#include "ui/popups/FullScreenPopupManager.h"

namespace AppLogic {

static bool IsDue(const ShopPackPushTiming& timing, const GoodsItemPushRecord& pushes)
{
    if (const auto* level = timing.As<ShopPackPushTiming_ReachPlayerLevel>())
        return App::Instance().AccountManager().GlobalRating() >= level->TargetLevel;
    if (const auto* ads = timing.As<ShopPackPushTiming_AdsWatch>())
        return pushes.CustomParameter >= ads->TargetTimes;
    return true;
}

void GoodsItemManager::TriggerShopPackPushTiming(int pushTimingTypeId)
{
    MessageSystem::Send(ShopPackPushTimingEvent{pushTimingTypeId});
}

bool GoodsItemManager::IsDisplayedExternally(const GoodsItemModel& goods)
{
    return goods.Info.NeedExternalDisplay && goods.IsAvailable()
        && ConditionUtility::Check(goods.Info.ExternalDisplayTriggerCondition);
}

void GoodsItemManager::OnPushTiming(int pushTimingTypeId)
{
    const GoodsItemModel* first = nullptr;
    for (const GoodsItemModel& goods : _models) {
        if (MayPush(goods, pushTimingTypeId) && (!first || goods.Info.PushPriority < first->Info.PushPriority))
            first = &goods;
    }
    if (first)
        PushShopPack(*first);
}

bool GoodsItemManager::MayPush(const GoodsItemModel& goods, int pushTimingTypeId) const
{
    const GoodsItemInfo& info = goods.Info;
    if (!info.NeedPackPush || !IsDisplayedExternally(goods))
        return false;

    const auto found = _record.GoodsItemPushRecords.find(info.Id);
    const GoodsItemPushRecord pushes =
        found == _record.GoodsItemPushRecords.end() ? GoodsItemPushRecord{} : found->second;
    const double sinceLastPush = AppTimeUtil::GetNow() - pushes.LastPushTimeStamp;
    const bool isCoolingDown = sinceLastPush >= 0 && sinceLastPush < info.PushCoolDown * 60.0;
    if (std::max(pushes.PushedTimes, 0) >= info.PushTimes || isCoolingDown)
        return false;
    return std::ranges::any_of(info.PresetPushTiming, [&](const OneOf<ShopPackPushTiming>& timing) {
        return timing->GetTypeId() == pushTimingTypeId && IsDue(*timing, pushes);
    });
}

void GoodsItemManager::PushShopPack(const GoodsItemModel& goods)
{
    constexpr int OfferPopupId = 6060; // one for all packs, so that offers never pile up
    App::Instance().FullScreenPopupManager().AddPopupEventRuntime({.Id = OfferPopupId,
        .TargetPage = UIPageId::GoodsItemPopCommomPage,
        .Sort = goods.Info.PushPriority,
        .StateNodeName = "ShopSystem",
        .CustomId = goods.Id()});

    RecordTransaction transaction(ETransactionName::ShopPackChange, /*isEssential=*/true);
    GoodsItemPushRecord& pushes = PushRecordOf(goods.Id());
    CountUp(pushes.PushedTimes);
    pushes.LastPushTimeStamp = AppTimeUtil::GetNow();
}

void GoodsItemManager::OnAdWatched()
{
    const auto countsAds = [](const OneOf<ShopPackPushTiming>& timing) {
        return timing->Is<ShopPackPushTiming_AdsWatch>();
    };
    for (const GoodsItemModel& goods : _models) {
        if (std::ranges::any_of(goods.Info.PresetPushTiming, countsAds)) {
            RecordTransaction transaction(ETransactionName::ShopPackChange, /*isEssential=*/false);
            CountUp(PushRecordOf(goods.Id()).CustomParameter);
        }
    }
}

void GoodsItemManager::ResetDailyPushes()
{
    constexpr int RecoversDaily = 1;
    for (auto& [goodsId, pushes] : _record.GoodsItemPushRecords) {
        const GoodsItemModel* goods = TryGetGoodsItemModel(goodsId);
        if (goods && goods->Info.PushTimesRecoveryType == RecoversDaily)
            pushes.PushedTimes = 0;
    }
}

GoodsItemPushRecord& GoodsItemManager::PushRecordOf(int goodsId)
{
    GoodsItemPushRecord& pushes = _record.GoodsItemPushRecords[goodsId];
    pushes.GoodsItemId = goodsId;
    return pushes;
}

} // namespace AppLogic
