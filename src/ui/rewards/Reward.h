#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"
#include "config/rows/GameItems.h"

#include <optional>
#include <span>
#include <vector>

namespace AppLogic {

/// One thing that the player is given: an item, or else an amount of a currency.
struct Reward {
    Reward(GameCurrencyNum amount) : Amount(amount) { }
    Reward(OneOf<GameItem> item) : Item(std::move(item)) { }

    GameCurrencyNum Amount;
    OneOf<GameItem> Item;
};

using Rewards = std::vector<Reward>;

// What a table row names, currencies first
Rewards RewardsOf(const std::optional<GameCurrencyNum>& amount, const OneOf<GameItem>& item);
Rewards RewardsOf(std::span<const GameCurrencyNum> amounts, std::span<const OneOf<GameItem>> items = {});

/// Each currency once, in the order of its first appearance; then the items.
Rewards SummedUp(const Rewards& rewards);

} // namespace AppLogic
