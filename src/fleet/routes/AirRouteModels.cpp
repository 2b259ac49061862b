/*
 * The models hold copies of what AirRouteManager works out, and their Update methods fetch those
 * copies anew. Between two updates a value is as old as the last one, so whoever changes the
 * manager's archives has to call them. The assigned slot is not stored but looked up at each call.
 */
#include "fleet/routes/AirRouteModels.h"

#include "app/App.h"
#include "fleet/routes/AirRouteManager.h"
#include "platform/core/Math.h"
#include "sim/zones/DevZoneModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

AirRouteManager& Routes()
{
    return App::Instance().AirRouteManager();
}

} // namespace

std::optional<int> AirRouteLocationModel::AssignedAirRouteSlotId() const
{
    return Routes().GetLocationAssignedSlot(Id());
}

float AirRouteLocationModel::ExpProgress() const
{
    // A need of 0 or less shows a full bar and keeps the division from a zero.
    if (TotalExpRequiredToNextLevel <= 0)
        return 1;
    // Exp can exceed the need until the level is taken: 150 of 120 is held at 1.
    return Clamp01(static_cast<float>(CurrentExp) / static_cast<float>(TotalExpRequiredToNextLevel));
}

void AirRouteLocationModel::UpdateCurrentExp()
{
    CurrentExp = Routes().GetLocationExp(Id());
}

void AirRouteLocationModel::UpdateCurrentLevelData()
{
    const auto [level, levelInfo] = Routes().GetLocationCurrentLevelData(Id());
    CurrentLevel = level;
    AirRouteSlotTicketPriceBonusCurrent = levelInfo.SlotTicketPriceBonus;
    // Reaches the map's total once UpdateMapTicketPriceBonus sums it again.
    AirRouteMapTicketPriceBonusCurrent = levelInfo.MapTicketPriceBonus;
    TotalExpRequiredToNextLevel = levelInfo.NextLevelExpRequire;
}

void AirRouteRegionModel::UpdateUnlockState()
{
    CurrentUnlockState = Routes().GetRegionUnlockState(Id());
}

bool AirRouteSlotModel::IsAvailable() const
{
    return BoundDevZoneModel && BoundDevZoneModel->IsBuilt();
}

void AirRouteSlotModel::UpdateTargetLocationModel()
{
    TargetLocationModel = Routes().GetSlotTargetLocation(BelongedMapId, Id);
}

AirRouteSlotModel* AirRouteMapModel::FindSlot(int slotId)
{
    const auto slot = std::ranges::find(ContainedSlotModelList, slotId, &AirRouteSlotModel::Id);
    return slot == ContainedSlotModelList.end() ? nullptr : &*slot;
}

bool AirRouteMapModel::IsContainLocationAndRegionUnlocked(int locationId) const
{
    // Both conditions have to hold for the same region, so a location listed in two regions needs
    // just one of them unlocked.
    return std::ranges::any_of(ContainedRegionModels, [&](const AirRouteRegionModel* region) {
        return region->IsUnlock()
            && std::ranges::count(region->ContainedLocationModels, locationId, &AirRouteLocationModel::Id) > 0;
    });
}

void AirRouteMapModel::UpdateMapTicketPriceBonus()
{
    MapTicketPriceBonus = Routes().EvaluateCurrentMapTicketPriceBonus(Id());
}

} // namespace AppLogic
