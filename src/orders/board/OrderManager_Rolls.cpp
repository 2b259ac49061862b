#include "orders/board/OrderManager.h"
#include "app/App.h"
#include "app/utility/ConditionUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "framework/utility/ListExtensions.h"
#include "orders/board/OrderRules.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

bool IsOpen(const OrderInfo& order)
{
    const int upgradeCounter = SimManager::Instance().CurrentSimLevelUpgradeCounter();
    return OrderRules::IsInRange(order.SimLevelUpgradeCounterRange, upgradeCounter)
        && (!order.RequiredCondition || ConditionUtility::Check(*order.RequiredCondition));
}

const OrderGroupRuleInfo* GroupOf(const OrderInfo& order)
{
    const auto covered = std::ranges::count_if(
        order.Costs, [](const GameCurrencyNum& cost) { return GameCurrencyUtility::Check(cost); });
    return OrderRules::GroupOf(TableManager::Tables().TbOrderGroupRule.DataList(), static_cast<int>(covered),
        static_cast<int>(order.Costs.size()));
}

template <class Choice> Choice PickByWeight(const std::vector<Choice>& choices, const auto& weightOf)
{
    std::vector<int> weights;
    for (const Choice& choice : choices)
        weights.push_back(weightOf(*choice));
    return choices[WeightedRandom(choices, weights)];
}

} // namespace

void OrderManager::Roll(OrderSlotArchive& slot, std::vector<int> avoidedOrderIds)
{
    const int shownOrderId = slot.OrderId;
    slot = {.SlotId = slot.SlotId, .OrderId = NoOrder};
    if (!IsUnlock()) // or the days would use up the opening sequence before anybody has seen it
        return;

    const OrderInfo* fixed = TakeFixedOrder();
    avoidedOrderIds.push_back(shownOrderId);
    const OrderInfo* order = fixed ? fixed : DrawOrder(avoidedOrderIds);
    if (!order)
        order = DrawOrder({shownOrderId}); // all others have been seen
    if (!order)
        return;
    slot.OrderId = order->OrderId;

    // One at a time, so that they can't fill the board of a player who watches no videos
    if (!fixed && _readyToSpawnAdsOrderCount > 0
        && std::ranges::none_of(_board->UnlockedOrderSlots, &OrderSlotArchive::IsAdsOrder)) {
        --_readyToSpawnAdsOrderCount;
        slot.IsAdsOrder = true;
    }
    App::Instance().GameUIHintManager().TriggerOneTimeHint(NewOrderHintId);
}

const std::vector<int>& OrderManager::OpeningOrders() const
{
    static const std::vector<int> none;
    const FixedOrderData* sequence = TableManager::Tables().TbFixedOrderRule.GetOrDefault(_board->GameLevelId);
    return sequence ? sequence->FixedOrderIdList : none;
}

const OrderInfo* OrderManager::TakeFixedOrder()
{
    if (!IsInRange(OpeningOrders(), _board->FixedOrderIndex))
        return nullptr;
    return OrderRules::FindOrder(Pool(), OpeningOrders()[_board->FixedOrderIndex++]);
}

const OrderInfo* OrderManager::DrawOrder(const std::vector<int>& excludedOrderIds) const
{
    std::vector<const OrderGroupRuleInfo*> rules;
    std::map<int, std::vector<const OrderInfo*>> groups; // by rule
    for (const OrderInfo& order : Pool().OrderInfoList) {
        const bool isExcluded = std::ranges::count(excludedOrderIds, order.OrderId) > 0;
        const OrderGroupRuleInfo* rule = !isExcluded && IsOpen(order) ? GroupOf(order) : nullptr;
        if (!rule)
            continue;
        if (!groups.contains(rule->GroupRuleId))
            rules.push_back(rule);
        groups[rule->GroupRuleId].push_back(&order);
    }
    if (rules.empty())
        return nullptr;

    const OrderGroupRuleInfo* drawn = PickByWeight(rules, [this](const OrderGroupRuleInfo& rule) {
        const GroupWeightInfo* step = OrderRules::WeightOf(rule, _succeedOrderCountToday);
        return step ? step->Weight : 0;
    });
    return PickByWeight(groups[drawn->GroupRuleId], [](const OrderInfo& order) { return order.Weight; });
}

} // namespace AppLogic
