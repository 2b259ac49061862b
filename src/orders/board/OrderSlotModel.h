#pragma once

#include "app/Prelude.h"
#include "config/rows/Orders.h"

#include <optional>
#include <vector>

namespace AppLogic {

enum class OrderSlotPhase { Locked, Empty, Waiting, Delivering };

/// One slot of the current map's board, as it stands. The manager makes it anew with every change: keep its id.
struct OrderSlotModel {
    const OrderSlotInfo* Info = nullptr;
    OrderSlotPhase Phase = OrderSlotPhase::Locked;
    const OrderInfo* Order = nullptr; // none while locked or empty
    std::vector<GameCurrencyNum> Rewards; // with the assistant's share
    bool IsAdsOrder = false; // its costs aren't taken
    bool NeedsVideo = false; // an ad order, while the assistant isn't hired
    double StartTime = 0;

    int Id() const { return Info->SlotId; }
    /// None when the slot opens in another way.
    const GameCurrencyNum* UnlockCost() const;
    std::optional<int> UnlockRating() const;
    bool IsReadyToDeliver() const;
    std::vector<GameCurrencyNum> MissingCosts() const; // by how much the stock falls short
    double SecondsLeft() const; // of a delivery
};

} // namespace AppLogic
