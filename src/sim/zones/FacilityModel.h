/*
 * Combines a facility's config rows, its owner zone and the level kept by the base class. Through
 * the private overrides the base class gets the figures of a level without knowing the facility's
 * table. The saved level is read on construction and again in UpdateModel_LevelChange, which then
 * has the zone refresh its cash.
 */
#pragma once

#include "config/rows/Facilities.h"
#include "sim/zones/SimObjectModel.h"

namespace AppLogic {

class Facility;

/// One facility of a zone. Its figures count in the zone's totals, also before the zone is built.
class FacilityModel final : public SimObjectModel {
public:
    FacilityModel(
        SimManager& sim, const FacilityInfo& info, const FacilityUpgradeInfo& upgradeInfo, DevZoneModel& ownerZone);

    const FacilityInfo& Info() const { return _info; }
    const FacilityUpgradeInfo& UpgradeInfo() const { return _upgradeInfo; }
    const FacilityLevelInfo* CurrentLevelInfo() const { return InfoAt(_upgradeInfo.LevelData, Level()); }
    const FacilityLevelInfo* NextLevelInfo() const { return InfoAt(_upgradeInfo.LevelData, Level() + 1); }
    Facility* RefController() const;

    int Id() const override { return _info.Id; }
    int SortOnUI() const override { return _info.Sort; }
    const std::string& NameIdt() const override { return _info.IdtName; }
    const std::string& DescIdt() const override { return _info.IdtDescription; }
    const std::string& IconPath() const override { return _info.IconPath; }
    const std::vector<SimObjectUiPropertyType>& GetSelfPropertyDisplayWhenSelected() const override;
    DevZoneModel& OwnerDevZoneModel() const override { return _ownerZone; }
    // Level 0 is the unbuilt state, so the row count is also the highest level: five rows give
    // levels 1 to 5.
    int MaxLevel() const override { return static_cast<int>(_upgradeInfo.LevelData.size()); }
    bool IsBuilt() const override;
    void UpdateModel_LevelChange() override;

    bool IsSpecial() const; // every level costs diamonds
    int DefaultPowerConsume() const; // at the level that it comes with

private:
    // DevZoneModel does the same with its own table, so both kinds of row reach the base class as
    // a LevelRow.
    std::optional<LevelRow> RowAt(int level) const override { return RowOf(InfoAt(_upgradeInfo.LevelData, level)); }
    bool NeedUsedForCustomerEfficiency() const override { return _info.UsedForCustomerEfficiency; }

    // The rows and the zone are held by reference, so they must outlive this model.
    const FacilityInfo& _info;
    const FacilityUpgradeInfo& _upgradeInfo;
    DevZoneModel& _ownerZone;
};

} // namespace AppLogic
