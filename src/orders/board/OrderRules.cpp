/*
 * Does the sums and lookups of the order board: choosing a rule and its weight step, splitting a
 * total, storage limits and rating progress. The functions work only on the tables and values
 * passed in and keep no state. WeightOf continues where GroupOf ends, narrowing the chosen rule by
 * today's deliveries. A lookup that finds nothing returns null, which callers must expect.
 */
#include "orders/board/OrderRules.h"

#include <algorithm>
#include <numeric>

namespace AppLogic::OrderRules {

static bool Matches(OrderGroupRuleCondition condition, int coveredCosts, int costs)
{
    switch (condition) {
    case OrderGroupRuleCondition::AllNotEnough:
        return coveredCosts < costs;
    case OrderGroupRuleCondition::PartEnough:
        return coveredCosts > 0 && coveredCosts < costs;
    // An order without costs, 0 of 0, counts as covered.
    case OrderGroupRuleCondition::AllEnough:
        return coveredCosts == costs;
    }
    return false;
}

// The first fitting row wins, so the order of the rows matters. The result points into them and
// lives no longer than they do.
static const auto* FirstThat(const auto& rows, const auto& fits)
{
    const auto row = std::ranges::find_if(rows, fits);
    return row == rows.end() ? nullptr : &*row;
}

bool IsInRange(std::span<const int> range, int value)
{
    if (range.empty())
        return value == 0;
    return value >= range[0] && (range.size() == 1 || value <= range[1]);
}

const OrderGroupRuleInfo* GroupOf(std::span<const OrderGroupRuleInfo> rules, int coveredCosts, int costs)
{
    return FirstThat(rules, [&](const auto& rule) { return Matches(rule.GroupRuleCondition, coveredCosts, costs); });
}

const GroupWeightInfo* WeightOf(const OrderGroupRuleInfo& rule, int deliveredToday)
{
    return FirstThat(
        rule.GroupWeightList, [&](const auto& step) { return IsInRange(step.SucceedOrderRange, deliveredToday); });
}

const OrderInfo* FindOrder(const GameLevelOrderData& pool, int orderId)
{
    return FirstThat(pool.OrderInfoList, [&](const OrderInfo& order) { return order.OrderId == orderId; });
}

std::vector<int> Split(int total, std::span<const int> weights)
{
    std::vector<int> shares(weights.size());
    // Summed in 64 bits, like the products below, so that large weights or totals don't overflow
    // an int.
    const int64_t allWeights = std::accumulate(weights.begin(), weights.end(), int64_t{0});
    // Gives all zeros, and keeps a weight sum of 0 out of the division.
    if (total < 1 || allWeights < 1)
        return shares;

    std::vector<int64_t> remainders;
    int left = total;
    for (size_t i = 0; i < weights.size(); ++i) {
        // Splitting 10 by 1, 2, 3 gives shares 1, 3, 5 and remainders 4, 2, 0; the one left over
        // goes to the first, making 2, 3, 5.
        const int64_t exact = int64_t{total} * weights[i];
        shares[i] = static_cast<int>(exact / allWeights);
        remainders.push_back(exact % allWeights);
        left -= shares[i];
    }
    // With no negative weight, fewer are left over than there are weights. Setting a used
    // remainder to -1 thus gives each share at most one more; among equals the earlier wins.
    for (; left > 0; --left) {
        const auto largest = std::ranges::max_element(remainders);
        ++shares[largest - remainders.begin()];
        *largest = -1;
    }
    return shares;
}

int StorageMax(const TerminalOrderSystemConfig& terminal, GameCurrencyType type)
{
    switch (type) {
    case GameCurrencyType::OrderResource1:
        return terminal.OrderResource1StorageMax;
    case GameCurrencyType::OrderResource2:
        return terminal.OrderResource2StorageMax;
    case GameCurrencyType::OrderResource3:
        return terminal.OrderResource3StorageMax;
    case GameCurrencyType::OrderResource4:
        return terminal.OrderResource4StorageMax;
    default:
        return 0;
    }
}

Rating AddExp(std::span<const int> ratingMaxExpList, Rating rating, int exp)
{
    const int highest = static_cast<int>(ratingMaxExpList.size()) - 1;
    rating.Exp += exp;
    // One gain can cross several steps. With steps 10, 20, 30, 40, level 0 and 5 held, a gain of
    // 27 makes 32, then 22 at level 1, then 2 at level 2. The step of the old level is taken off
    // before the level rises.
    while (rating.Level < highest && rating.Exp >= ratingMaxExpList[rating.Level])
        rating.Exp -= ratingMaxExpList[rating.Level++];
    if (rating.Level >= highest)
        rating.Exp = 0;
    return rating;
}

} // namespace AppLogic::OrderRules
