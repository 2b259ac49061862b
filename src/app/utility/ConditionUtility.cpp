#include "app/utility/ConditionUtility.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"

#include <algorithm>

namespace AppLogic {

namespace {

int OwnZoneLevel(const SimObjectModel* target)
{
    if (!target) {
        throw std::invalid_argument(
            "UnlockCondition_SelfDevZoneLevel: Target is not DevZoneModel or FacilityModel, Target=");
    }
    return target->OwnerDevZoneModel().Level();
}

} // namespace

bool ConditionUtility::Check(const ConditionBase& condition, const SimObjectModel* target)
{
    const App& app = App::Instance();
    if (const auto* zone = condition.As<Condition_DevZoneLevel>())
        return app.SimManager().CheckDevZoneLevel(zone->Id, zone->Level);
    if (const auto* ownZone = condition.As<Condition_SelfDevZoneLevel>())
        return OwnZoneLevel(target) >= ownZone->Level;
    if (const auto* rating = condition.As<Condition_GlobalLevel>())
        return app.AccountManager().GlobalRating() >= rating->Level;
    if (const auto* score = condition.As<Condition_SimLevelScore>())
        return app.AccountManager().GlobalRating() >= score->TargetScore;
    if (const auto* draws = condition.As<Condition_GlobalGachaTimes>())
        return app.TotalGachaCount() >= draws->GachaTimes;
    if (const auto* goods = condition.As<Condition_GoodsItemSoldOut>())
        return app.GoodsItemManager().GetGoodsQuantityLeft(goods->GoodsItemId) < 1;
    throw std::out_of_range("ConditionUtility: unknown condition " + std::to_string(condition.GetTypeId()));
}

bool ConditionUtility::Check(std::span<const OneOf<ConditionBase>> conditions, const SimObjectModel* target,
    std::vector<const ConditionBase*>* outFailedList)
{
    bool allHold = true;
    for (const OneOf<ConditionBase>& condition : conditions) {
        if (Check(*condition, target))
            continue;
        allHold = false;
        if (outFailedList)
            outFailedList->push_back(condition.get());
    }
    return allHold;
}

bool ConditionUtility::Check(const std::vector<CrowdSpawnerUnlockCondition>& conditions)
{
    return std::ranges::all_of(conditions, [](const CrowdSpawnerUnlockCondition& condition) {
        return App::Instance().SimManager().CheckDevZoneLevel(condition.DevZone->DevZoneId, condition.DevZoneLevel);
    });
}

} // namespace AppLogic
