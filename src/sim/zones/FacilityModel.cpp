/*
 * Takes the facility's level from the saved one, ties its built state to its zone, and passes
 * level changes on to the zone's cash.
 */
#include "sim/zones/FacilityModel.h"

#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"

#include <algorithm>

namespace AppLogic {

FacilityModel::FacilityModel(
    SimManager& sim, const FacilityInfo& info, const FacilityUpgradeInfo& upgradeInfo, DevZoneModel& ownerZone)
    : SimObjectModel(sim), _info(info), _upgradeInfo(upgradeInfo), _ownerZone(ownerZone)
{
    InitLevel(_sim.SavedLevel(_info));
}

Facility* FacilityModel::RefController() const
{
    return static_cast<Facility*>(Controller());
}

const std::vector<SimObjectUiPropertyType>& FacilityModel::GetSelfPropertyDisplayWhenSelected() const
{
    return _info.SimobjectUiPropertyList;
}

bool FacilityModel::IsBuilt() const
{
    // A facility may have a level above 0 while its zone is still unbuilt, so its own level isn't
    // enough.
    return _ownerZone.IsBuilt() && Level() > 0;
}

void FacilityModel::UpdateModel_LevelChange()
{
    ChangeLevel(_sim.SavedLevel(_info));
    _ownerZone.RefreshFinalCash(); // its satisfaction may have changed
}

bool FacilityModel::IsSpecial() const
{
    // A single level without a diamond cost makes this false; an empty level table gives true.
    return std::ranges::all_of(_upgradeInfo.LevelData, [](const FacilityLevelInfo& level) {
        return std::ranges::count(level.UpgradeCost, GameCurrencyType::Diamond, &GameCurrencyNum::Type) > 0;
    });
}

int FacilityModel::DefaultPowerConsume() const
{
    // Reads the default level, not the current one, so upgrades don't alter the result. A missing
    // row or power entry gives 0.
    const FacilityLevelInfo* level = InfoAt(_upgradeInfo.LevelData, _info.DefaultLevel);
    const ConsumeInfo_Power* power = level ? FirstOf<ConsumeInfo_Power>(level->ConsumeList) : nullptr;
    return power ? power->Value : 0;
}

} // namespace AppLogic
