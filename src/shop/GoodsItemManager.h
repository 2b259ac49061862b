#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "records/IRecorderHandler.h"
#include "records/layout/GoodsItemRecords.h"
#include "shop/GoodsItemModel.h"

#include <algorithm>
#include <functional>
#include <span>

namespace AppLogic {

/// Goods were granted, unlocked or replenished, or have expired; or the rating or a quest has changed.
struct ExtPackContainerUpdateEvent { };

/// A moment at which the packs that name it may be offered.
struct ShopPackPushTimingEvent {
    int PushTimingTypeId = 0;
};

/// The goods catalogue: what is on sale, how often it was bought, and the purchase itself.
class GoodsItemManager final : public IRecorderHandler {
public:
    static constexpr int UnlimitedQuantity = 999'999;

    void Init();
    void Update();
    void ResetOnDayPass();
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    const std::vector<GoodsItemModel>& Models() const { return _models; }
    const GoodsItemModel* TryGetGoodsItemModel(int goodsId) const;
    std::vector<const GoodsItemModel*> ModelsOf(std::span<const int> goodsIds) const; // of those that exist
    int GetGoodsQuantityLeft(int goodsId) const;
    std::optional<double> SecondsOnSaleLeft(const GoodsItemInfo& info) const; // none: no time is running

    // The purchase
    /// True when the goods were paid in currency and granted, or the payment was handed to the store. Missing diamonds
    /// lead to the quick diamond page. `successAction` is for the store only: it runs after the grant, in a later
    /// frame.
    bool StartPurchaseGoodsItem(int goodsId, bool showRewardsDialog, std::function<void()> successAction = {});
    const GoodsContentInfo* NextGiftOf(const GoodsItemModel& goods) const; // what the next purchase adds, if anything

    // Pushed offers
    static void TriggerShopPackPushTiming(int pushTimingTypeId);
    static bool IsDisplayedExternally(const GoodsItemModel& goods); // outside the shop

private:
    void OnGlobalRatingChange();
    bool UpdateLockPhases(); // true when any has changed
    GoodsItemLockPhase LockPhaseOf(const GoodsItemInfo& info) const;
    std::optional<double> UnlockTimeOf(int goodsId) const;

    bool Exchange(const GoodsItemModel& goods, bool showRewardsDialog);
    void Grant(const GoodsItemModel& goods, bool showRewardsDialog);

    void OnPushTiming(int pushTimingTypeId);
    bool MayPush(const GoodsItemModel& goods, int pushTimingTypeId) const;
    void PushShopPack(const GoodsItemModel& goods);
    void OnAdWatched();
    void ResetDailyPushes();
    GoodsItemPushRecord& PushRecordOf(int goodsId);

    std::vector<GoodsItemModel> _models;
    GoodsItemSystemRecord _record;
    int64_t _lastUpdateSecond = 0;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
