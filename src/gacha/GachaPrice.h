#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"

#include <optional>
#include <string_view>
#include <vector>

namespace AppLogic {

bool IsWrench(GameCurrencyType type);

/// What a draw costs this player now: the wrenches that are there, and the missing ones in another currency.
struct GachaPrice {
    static constexpr int NoDiscount = 100;

    std::vector<GameCurrencyNum> Lines; // one or two, paid together
    std::optional<int> Discount; // the percent of the last line that is paid
    std::optional<int64_t> NormalCurrencyOriginPrice; // that line without the discount

    static GachaPrice Of(GameCurrencyNum dedicatedPrice, GameCurrencyNum exchangePrice, int discount);

    int64_t Diamonds() const;
    int64_t Wrenches() const;

    /// Whether it can be paid. If not, the missing diamonds are offered.
    bool CheckOrOfferDiamonds() const;
    void Pay(std::string_view diamondSource, std::string_view wrenchSource) const;
};

} // namespace AppLogic
