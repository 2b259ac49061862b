#pragma once

#include <cstdint>
#include <optional>
#include <span>

/// What the quick-buy pages ask and offer.
namespace AppLogic::QuickBuyRules {

/// Diamonds for the missing cash at the rate of a pack, at least 1. None when there is no price that fits 32 bits,
/// as on a map without income.
std::optional<int> PriceOfCash(int64_t missingCash, int64_t packCash, int64_t packPrice, float multiple);

/// The cheapest pack that costs more than the quick price, or else the dearest below it. `packPrices` isn't empty.
size_t CashPackToOffer(std::span<const int64_t> packPrices, int64_t quickPrice);

struct DiamondOffers {
    size_t Enough; // the first pack that covers the need, or the last
    size_t Best; // two further up, or the last

    friend bool operator==(const DiamondOffers&, const DiamondOffers&) = default;
};

/// `packAmounts` rise, and aren't empty.
DiamondOffers DiamondPacksToOffer(std::span<const int64_t> packAmounts, int64_t missingDiamonds);

} // namespace AppLogic::QuickBuyRules
