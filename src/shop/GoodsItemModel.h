#pragma once

#include "app/Prelude.h"
#include "config/rows/Goods.h"

namespace AppLogic {

enum class GoodsItemLockPhase { None, Locked, Unlocked, Expired };

/// One entry of the goods catalogue.
struct GoodsItemModel {
    const GoodsItemInfo& Info;
    GoodsItemLockPhase CurrentLockPhase = GoodsItemLockPhase::None;

    int Id() const { return Info.Id; }
    /// Unlocked, not sold out, and neither a manager nor the freedom from ads that the player has already.
    bool IsAvailable() const;

    const GoodsContentInfo& CurrentGoodsContent() const;
    int64_t ExchangePrice() const { return Info.ExchangeCost ? Info.ExchangeCost->Num : 0; }
    std::optional<float> CashMinutes() const; // of a pack whose first item is cash by minutes of income
    std::optional<int64_t> DiamondAmount() const; // of a pack whose first currency is diamonds
};

} // namespace AppLogic
