#pragma once

#include "app/Prelude.h"
#include "config/rows/Orders.h"

#include <span>
#include <vector>

/// The order board's arithmetic, which the game and the content build share.
namespace AppLogic::OrderRules {

/// A range of the tables: [] holds only 0, [a] all from a on, [a, b] a to b.
bool IsInRange(std::span<const int> range, int value);

/// The first rule that takes an order with so many of its costs in stock; none when no rule does.
const OrderGroupRuleInfo* GroupOf(std::span<const OrderGroupRuleInfo> rules, int coveredCosts, int costs);
/// None when no range of the rule holds that many deliveries.
const GroupWeightInfo* WeightOf(const OrderGroupRuleInfo& rule, int deliveredToday);

const OrderInfo* FindOrder(const GameLevelOrderData& pool, int orderId);

/// Whole shares by weight that add up to `total`: what rounding leaves over goes to the largest remainders.
std::vector<int> Split(int total, std::span<const int> weights);

int StorageMax(const TerminalOrderSystemConfig& terminal, GameCurrencyType type); // 0 for what is no order resource

/// A map's order rating, and the experience towards its next step.
struct Rating {
    int Level = 0;
    int Exp = 0;

    friend bool operator==(const Rating&, const Rating&) = default;
};

/// Surplus experience carries over; there is none at the highest rating.
Rating AddExp(std::span<const int> ratingMaxExpList, Rating rating, int exp);

} // namespace AppLogic::OrderRules
