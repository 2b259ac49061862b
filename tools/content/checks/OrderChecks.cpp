/*
 * Tests the order tables, configs and map scenes against each other and hands mismatches to the
 * build, going on afterwards so that one run can report several. CheckOrders is the way in:
 * settings and group rules are tested once, then the board rows and the runtime scene of each map
 * in TbSimLevel, then the employees. The range tests share FirstGap, which looks for an upgrade
 * counter or a number of deliveries that too few ranges cover. Tables and configs are read through
 * global accessors, so they must be loaded before the call.
 */
#include "content/checks/OrderChecks.h"

#include "config/TableManager.h"
#include "config/rows/AllRows.h"
#include "content/ContentBuild.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderResourceBubbleRootGroup.h"
#include "orders/board/OrderRules.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "orders/employees/EmployeeActorController.h"
#include "orders/employees/EmployeeUIConfig.h"
#include "platform/core/Text.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "sim/SimConfig.h"
#include "sim/zones/AirportTerminalZone.h"

#include <algorithm>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

bool AreAllAboveZero(const std::vector<int>& values)
{
    // The empty test must come first, since the minimum of an empty range is undefined. An empty
    // list therefore fails here instead of passing for want of a bad value.
    return !values.empty() && std::ranges::min(values) > 0;
}

/// The lowest count that lies in fewer ranges than needed.
std::optional<int> FirstGap(const std::vector<std::vector<int>>& ranges, int needed = 1)
{
    // Coverage can drop only right after a range ends, so a few suspects replace a walk over all
    // counts. The set keeps them sorted, so the first to fail is the lowest. With the ranges {0,
    // 5} and {3, 9} and one needed, the suspects are 0, 1, 6 and 10; 6 lies in the second range
    // and 10 in none, so 10 is returned.
    std::set<int> suspects{0, 1}; // and whatever follows a range's end
    for (const std::vector<int>& range : ranges) {
        // Nothing follows an end at the int maximum, and adding one to it would overflow. Such an
        // end is how a table covers counts without limit; a lower one must be followed by another
        // range. A negative end is lifted to 0, the lowest count tested.
        if (range.size() > 1 && range[1] < std::numeric_limits<int>::max())
            suspects.insert(std::max(0, range[1] + 1));
    }
    for (const int count : suspects) {
        if (std::ranges::count_if(ranges, [&](const auto& range) { return OrderRules::IsInRange(range, count); })
            < needed)
            return count;
    }
    return std::nullopt;
}

// An order with no condition is open, and so is one whose global level is no higher than the level
// that unlocks the order system. Any other kind of condition counts as closed, as nothing here
// shows that it would be met by then.
bool IsOpenAtUnlock(const OrderInfo& order)
{
    if (!order.RequiredCondition)
        return true;
    const auto* rating = order.RequiredCondition->As<Condition_GlobalLevel>();
    return rating && rating->Level <= OrderConfig::Instance().OrderSystemUnlockLevel;
}

void CheckPool(ContentBuild& build, const std::string& where, const GameLevelOrderData& pool)
{
    const Tables& tables = TableManager::Tables();
    // A cost counts when its amount is above 0 and its currency has a row in
    // TbOrderResourceUnlockInfo.
    const auto isResource = [&](const GameCurrencyNum& cost) {
        return cost.Num > 0 && tables.TbOrderResourceUnlockInfo.GetOrDefault(cost.Type);
    };
    // Orders that open later are left out, so the gap test sees what a player has right at the
    // unlock. With open ranges {0, 10} and {0, 4}, counter 5 lies in one range and not in two, so
    // 5 is reported. With no open order at all, counter 0 is.
    std::vector<std::vector<int>> openRanges;
    for (const OrderInfo& order : pool.OrderInfoList) {
        // This compares addresses, not ids: of two orders with the same id, the lookup can return
        // just one, and the other is refused. The loop must therefore go by reference, as a copy
        // would never match.
        if (OrderRules::FindOrder(pool, order.OrderId) != &order)
            build.Refuse(where, Fill("order {0} stands twice", order.OrderId));
        // all_of holds for an empty list, so an order without costs needs a test of its own.
        if (order.Costs.empty() || !std::ranges::all_of(order.Costs, isResource))
            build.Refuse(where, Fill("order {0} must cost order resources", order.OrderId));
        if (IsOpenAtUnlock(order))
            openRanges.push_back(order.SimLevelUpgradeCounterRange);
    }
    // One is on show, and must find another to be exchanged for
    if (const auto counter = FirstGap(openRanges, /*needed=*/2))
        build.Refuse(where, Fill("needs two open orders at upgrade counter {0}", *counter));

    // The row is optional, and a map without one passes. Where it exists, its ids must be found in
    // this map's own pool, and a stray id is reported against the rule table instead of the pool.
    if (const FixedOrderData* fixed = tables.TbFixedOrderRule.GetOrDefault(pool.LevelId)) {
        for (const int id : fixed->FixedOrderIdList) {
            if (!OrderRules::FindOrder(pool, id))
                build.Refuse(
                    Fill("tables/TbFixedOrderRule.json: map {0}", pool.LevelId), Fill("there is no order {0}", id));
        }
    }
}

void CheckSlots(ContentBuild& build, const std::string& where, const GameLevelOrderSlotData& slots)
{
    std::set<int> ids;
    for (const OrderSlotInfo& slot : slots.SlotInfoList) {
        // The insertion fails when the id is already in the set, so the second and later slots
        // with an id are refused, not the first.
        if (!ids.insert(slot.SlotId).second)
            build.Refuse(where, Fill("slot {0} stands twice", slot.SlotId));
        if (!slot.UnlockDefault && !slot.UnlockCondition)
            build.Refuse(where, Fill("slot {0} never opens", slot.SlotId));
    }
}

void CheckRatingSteps(ContentBuild& build, const std::string& where, const SimLevelOrderRatingInfo& rating)
{
    if (!AreAllAboveZero(rating.RatingMaxExpList))
        build.Refuse(where, "needs steps, each above 0");
}

void CheckBoard(ContentBuild& build, const Tables& tables, int mapId)
{
    // The three board tables are all keyed by map id, so one lambda looks up the row, refuses a
    // missing one and passes a found one on. The check functions must keep the same parameter
    // order to fit.
    const auto checkRow = [&](std::string_view name, const auto& table, const auto& check) {
        const std::string where = Fill("tables/{0}.json: map {1}", name, mapId);
        if (const auto* row = table.GetOrDefault(mapId))
            check(build, where, *row);
        else
            build.Refuse(where, "needs a row");
    };
    checkRow("TbGameLevelOrder", tables.TbGameLevelOrder, CheckPool);
    checkRow("TbGameLevelOrderSlot", tables.TbGameLevelOrderSlot, CheckSlots);
    checkRow("TbSimLevelOrderRating", tables.TbSimLevelOrderRating, CheckRatingSteps);
}

void CheckGroupRules(ContentBuild& build, const std::vector<OrderGroupRuleInfo>& rules)
{
    const std::string file = "tables/TbOrderGroupRule.json";
    // Nothing in stock, a part, and all
    for (const auto [covered, costs] : {std::pair(0, 1), std::pair(1, 2), std::pair(1, 1)}) {
        if (!OrderRules::GroupOf(rules, covered, costs))
            build.Refuse(file, Fill("no rule takes an order with {0} of {1} costs in stock", covered, costs));
    }
    // A rule chooses by the number of deliveries made, so its steps together must cover counts
    // from 0 upwards without a hole. Steps that end at 4 and start again at 6 are refused with the
    // number 5.
    for (const OrderGroupRuleInfo& rule : rules) {
        std::vector<std::vector<int>> ranges;
        for (const GroupWeightInfo& step : rule.GroupWeightList)
            ranges.push_back(step.SucceedOrderRange);
        if (const auto count = FirstGap(ranges))
            build.Refuse(
                Fill("{0}: row {1}", file, rule.GroupRuleId), Fill("has no weight for {0} deliveries", *count));
    }
}

void CheckTerminal(ContentBuild& build, const AirportTerminalZone& zone)
{
    const std::string where = Fill("tables/TbTerminalOrderSystemConfig.json: terminal {0}", zone.DevZoneId);
    const auto* storage = TableManager::Tables().TbTerminalOrderSystemConfig.GetOrDefault(zone.DevZoneId);
    if (!storage)
        return build.Refuse(where, "needs a row");

    // A weight of 0 would keep the resource from being drawn, and a maximum of 0 would leave no
    // room for it, so both must be at least 1.
    for (const OrderResourceWeight& entry : storage->OrderResourceWeights) {
        if (entry.Weight < 1 || OrderRules::StorageMax(*storage, entry.CurrencyType) < 1)
            build.Refuse(where, Fill("{0} needs a weight and room to be stored", entry.CurrencyType));
    }
    // One anchor is required for each listed resource. Spare anchors are fine, but the group
    // itself must be set even if the list is empty.
    const size_t kinds = storage->OrderResourceWeights.size();
    if (!zone.OrderResourceBubbleRoots || zone.OrderResourceBubbleRoots->OrderResourceRootList.size() < kinds)
        build.Refuse(where, Fill("needs {0} anchors for its bubbles in {1}", kinds, zone.Object().Path()));
}

void CheckScene(ContentBuild& build, int mapId)
{
    const std::string address = "scenes/" + SimConfig::Instance().SimRuntimeLevelName(mapId);
    const SceneObject* scene = build.Tree(address);
    if (!scene)
        return;
    for (const AirportTerminalZone* terminal : scene->AllBelow<AirportTerminalZone>())
        CheckTerminal(build, *terminal);
    const auto posts = scene->AllBelow<EmployeeActorController>();
    for (const EmployeeActorInfo& employee : TableManager::Tables().TbEmployeeActor.DataList()) {
        // Exactly one post is allowed: both a missing and a doubled one are refused. As this runs
        // for each map, an employee must have a post in each runtime scene that loads.
        if (std::ranges::count(posts, employee.Id, &EmployeeActorController::EmployeeId) != 1)
            build.Refuse(address, Fill("manager {0} needs one post", employee.Id));
    }
}

// Follows the employee's goods to their contents and looks for an assistant item that carries the
// employee's own id. Goods that are missing, or that hire somebody else, give false. Contents that
// didn't resolve are skipped.
bool IsHiredByItsGoods(const EmployeeActorInfo& employee)
{
    const auto hires = [&](const OneOf<GameItem>& item) {
        const auto* assistant = item->As<GameItemAssistant>();
        return assistant && assistant->AssistantId == employee.Id;
    };
    const auto holdsIt = [&](const GoodsContentInfo* content) {
        return content && std::ranges::any_of(content->GameItemContent, hires);
    };
    return employee.GoodsItemId_Ref && std::ranges::any_of(employee.GoodsItemId_Ref->GoodsContentList_Ref, holdsIt);
}

void CheckEmployee(ContentBuild& build, const EmployeeActorInfo& employee)
{
    const std::string where = Fill("tables/TbEmployeeActor.json: row {0}", employee.Id);
    // The icon is looked up by the buff's type, so it can be tested only once the buff is found.
    // The missing icon is reported against the UI config, because that is where it has to be
    // added.
    if (const EmployeeBuffInfo* buff = TableManager::Tables().TbEmployeeBuff.GetById(employee.Id); !buff)
        build.Refuse(where, "has no buff");
    else if (!EmployeeUIConfig::Instance().RoleIconDict.Find(buff->BuffType))
        build.Refuse("configs/EmployeeUIConfig.json: RoleIconDict", "lacks " + ToString(buff->BuffType));
    // The mesh must sit on the root of the prefab, since Get is asked of the root object and not
    // of those below it.
    if (const SceneObject* figure = build.Tree(employee.ActorPrefabPath); !figure || !figure->Get<FastSkinMesh>())
        build.Refuse(where, "has no figure");
    // The employee's own row is part of the count, so 1 is the normal result. When two rows share
    // a priority, both are refused.
    if (std::ranges::count(
            TableManager::Tables().TbEmployeeActor.DataList(), employee.Priority, &EmployeeActorInfo::Priority)
        > 1)
        build.Refuse(where, "shares its priority");
    if (!IsHiredByItsGoods(employee))
        build.Refuse(where, "its goods don't hire it");
}

void CheckSettings(ContentBuild& build)
{
    if (OrderConfig::Instance().DeliveriesPerAdsOrder < 1)
        build.Refuse("configs/OrderConfig.json: DeliveriesPerAdsOrder", "must be above 0");
    if (!AreAllAboveZero(DoubleIncomeConfig::Instance().DurationList))
        build.Refuse("configs/DoubleIncomeConfig.json: DurationList", "needs durations, each above 0");
    if (DoubleIncomeConfig::Instance().MaxActiveTime < 1)
        build.Refuse("configs/DoubleIncomeConfig.json: MaxActiveTime", "must be above 0, or it can't be started");
}

} // namespace

void CheckOrders(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    CheckSettings(build);
    CheckGroupRules(build, tables.TbOrderGroupRule.DataList());
    // TbSimLevel decides which maps are tested, so a new row there calls for rows in the three
    // board tables as well.
    for (const SimLevelInfo& map : tables.TbSimLevel.DataList()) {
        CheckBoard(build, tables, map.Id);
        CheckScene(build, map.Id);
    }
    for (const EmployeeActorInfo& employee : tables.TbEmployeeActor.DataList())
        CheckEmployee(build, employee);
}

} // namespace Content
