#include "shop/quickbuy/QuickBuyRules.h"

#include <gtest/gtest.h>

using namespace AppLogic::QuickBuyRules;

TEST(QuickBuyRules, MissingCashIsPricedAtThePacksRate)
{
    const struct {
        int64_t Missing, PackCash;
        std::optional<int> Expected;
    } cases[] = {
        {1234, 1000, 25},
        {125, 1000, 2}, // halves go to the even price
        {175, 1000, 4},
        {1, 1000, 1}, // never free
        {500, 0, std::nullopt}, // no income
        {1'000'000'000'000, 1, std::nullopt},
    };
    for (const auto& test : cases)
        EXPECT_EQ(PriceOfCash(test.Missing, test.PackCash, /*packPrice=*/20, 1), test.Expected) << test.Missing;
    EXPECT_EQ(PriceOfCash(1000, 1000, 20, 1.2f), 24);
}

TEST(QuickBuyRules, TheCashPackIsTheCheapestAboveTheQuickPrice)
{
    const int64_t prices[] = {80, 150, 120};
    const std::pair<int64_t, size_t> cases[] = {{100, 2}, {10, 0}, {999, 1}, {120, 1}, {150, 2}, {80, 0}};
    for (const auto& [quickPrice, expected] : cases)
        EXPECT_EQ(CashPackToOffer(prices, quickPrice), expected) << quickPrice;
}

TEST(QuickBuyRules, DiamondPacksCoverTheNeedAsFarAsTheyCan)
{
    const int64_t amounts[] = {60, 300, 980, 1980, 6480};
    const std::pair<int64_t, DiamondOffers> cases[] = {{250, {1, 3}}, {60, {0, 2}}, {5000, {4, 4}}, {99'999, {4, 4}}};
    for (const auto& [need, expected] : cases)
        EXPECT_EQ(DiamondPacksToOffer(amounts, need), expected) << need;
}
