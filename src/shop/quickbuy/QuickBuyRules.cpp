/*
 * Works out prices and picks packs for quick purchases from plain numbers, without touching any
 * game state.
 */
#include "shop/quickbuy/QuickBuyRules.h"

#include "platform/core/Numbers.h"

#include <algorithm>
#include <limits>

namespace AppLogic::QuickBuyRules {

// A pack of 1000 cash for 10 diamonds gives 100 per diamond; 250 missing at a multiple of 1.2 cost
// 3. No price comes from an empty or free pack, or beyond an int.
std::optional<int> PriceOfCash(int64_t missingCash, int64_t packCash, int64_t packPrice, float multiple)
{
    if (packCash < 1 || packPrice < 1)
        return std::nullopt;
    const float cashPerDiamond = static_cast<float>(packCash) / static_cast<float>(packPrice);
    const auto diamonds = Platform::RoundHalfEven<int64_t>(static_cast<float>(missingCash) / cashPerDiamond * multiple);
    if (diamonds > std::numeric_limits<int>::max())
        return std::nullopt;
    return static_cast<int>(std::max<int64_t>(diamonds, 1));
}

// Finds the cheapest pack above the quick price, or else the dearest below it: of 10, 50 and 100
// with a quick price of 60, the 100. An empty list also gives 0.
size_t CashPackToOffer(std::span<const int64_t> packPrices, int64_t quickPrice)
{
    size_t held = 0;
    for (size_t i = 1; i < packPrices.size(); ++i) {
        const int64_t heldPrice = packPrices[held], price = packPrices[i];
        const bool isBetter =
            heldPrice < quickPrice ? price > heldPrice && price != quickPrice : price > quickPrice && price < heldPrice;
        if (isBetter)
            held = i;
    }
    return held;
}

DiamondOffers DiamondPacksToOffer(std::span<const int64_t> packAmounts, int64_t missingDiamonds)
{
    // Needs at least one pack, with amounts ascending. For 50, 100, 500, 1000 and 80 missing, the
    // offers are indices 1 and 3.
    const size_t last = packAmounts.size() - 1;
    size_t enough = 0;
    while (enough < last && packAmounts[enough] < missingDiamonds)
        ++enough;
    return {enough, std::min(enough + 2, last)};
}

} // namespace AppLogic::QuickBuyRules
