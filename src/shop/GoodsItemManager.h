#pragma once

#include "app/Prelude.h"
#include "config/rows/Goods.h"
#include "records/IRecorderHandler.h"
#include "records/layout/GoodsItemRecords.h"

#include <functional>
#include <span>

namespace AppLogic {

/// One entry of the goods catalogue.
struct GoodsItemModel {
    const GoodsItemInfo& Info;

    const GoodsContentInfo& CurrentGoodsContent() const;
    int64_t ExchangePrice() const { return Info.ExchangeCost ? Info.ExchangeCost->Num : 0; }
    std::optional<float> CashMinutes() const; // of a pack whose first item is cash by minutes of income
    std::optional<int64_t> DiamondAmount() const; // of a pack whose first currency is diamonds
};

/// A moment at which the packs that name it may be offered.
struct ShopPackPushTimingEvent {
    int PushTimingTypeId = 0;
};

/// The goods catalogue: what is on sale, how often it was bought, and the purchase itself.
class GoodsItemManager final : public IRecorderHandler {
public:
    static constexpr int UnlimitedQuantity = 999'999;

    void Init();
    void Update() { } // no goods unlock or expire with time
    void ResetOnDayPass();
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    const GoodsItemModel* TryGetGoodsItemModel(int goodsId) const;
    std::vector<const GoodsItemModel*> ModelsOf(std::span<const int> goodsIds) const; // of those that exist
    int GetGoodsQuantityLeft(int goodsId) const;

    /// Pays in currency or through the store, grants the content and shows it. `onPurchased` runs only on success.
    /// Missing diamonds lead to the quick diamond page.
    void Purchase(const GoodsItemModel& goods, std::function<void()> onPurchased = {});

    static void TriggerShopPackPushTiming(int pushTimingTypeId);

private:
    void Exchange(const GoodsItemModel& goods, const std::function<void()>& onPurchased);
    void Deliver(const GoodsItemModel& goods, const std::function<void()>& onPurchased);

    std::vector<GoodsItemModel> _models;
    GoodsItemSystemRecord _record;
};

} // namespace AppLogic
