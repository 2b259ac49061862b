#pragma once

#include "config/rows/Zones.h"
#include "records/layout/SimRecords.h"
#include "sim/zones/SimObjectModel.h"

namespace AppLogic {

class DevZone;
class FacilityModel;
struct EntireZonePropertyDisplayData;

NAMED_ENUM(SatisfactionType, int, Satisfied, Passed, Angry);

/// One zone of the current map: its level and state, its facilities, and the totals of them all.
class DevZoneModel final : public SimObjectModel {
public:
    DevZoneModel(SimManager& sim, const DevZoneInfo& info, const DevZoneUpgradeInfo& upgradeInfo);

    const DevZoneInfo& Info() const { return _info; }
    const DevZoneUpgradeInfo& UpgradeInfo() const { return _upgradeInfo; }
    const DevZoneLevelInfo* CurrentLevelInfo() const { return InfoAt(_upgradeInfo.LevelData, Level()); }
    const DevZoneLevelInfo* NextLevelInfo() const { return InfoAt(_upgradeInfo.LevelData, Level() + 1); }
    DevZone* RefController() const;

    int Id() const override { return _info.Id; }
    int SortOnUI() const override { return -99999; } // before all its facilities
    const std::string& NameIdt() const override { return _info.IdtName; }
    const std::string& DescIdt() const override { return _info.IdtDescription; }
    const std::string& IconPath() const override { return _info.IconPath; }
    const std::vector<SimObjectUiPropertyType>& GetSelfPropertyDisplayWhenSelected() const override;
    DevZoneModel& OwnerDevZoneModel() const override { return const_cast<DevZoneModel&>(*this); }
    int MaxLevel() const override { return static_cast<int>(_upgradeInfo.LevelData.size()); }
    bool IsBuilt() const override { return Level() > 0; }
    void UpdateModel_LevelChange() override;

    DevZoneState CurrentState() const { return _currentState; }
    bool IsOperational() const { return IsBuilt() && _currentState == DevZoneState::Operational; }
    bool IsUpgrading() const; // also while it is first built
    bool IsWaitingForOthers() const; // a zone that it depends on isn't built yet
    void UpdateState();

    const std::vector<FacilityModel*>& FacilityModelList() const { return _facilityModelList; }
    void AddFacility(FacilityModel& facility);

    // The running upgrade, in seconds of the game clock
    float GetUpgradeTimeRemain() const;
    float GetUpgradeProgress() const; // 0 to 1
    int MaxUpgradeAccelerateTimesLimit() const;
    int NearestUpgradeAcceleratedTimes() const;
    int UpgradeAccelerateTimesRemain() const;
    double UpgradeAccelerateCoolDownRemain() const;

    // Satisfaction
    bool IsNeedSatisfaction() const;
    SatisfactionType CurrentSatisfaction() const;
    int Satisfaction_SatisfiedCount() const; // satisfactory conditions that are met
    int Satisfaction_PassCount() const; // and passing ones
    int GetSatisfactoryConditionsCompliantCount(std::span<const SatisfactionlevelInfo> conditions) const;
    int GetTargetSatisfactionCompliantCount(const SatisfactionlevelInfo& condition) const; // facilities that meet it
    float GetCurrCashMultiple(); // evaluates it anew

    /// One of the totals below. Service times have none, and throw.
    EntireZonePropertyDisplayData GetEntireZonePropertyDisplayData(DevZoneUiPropertyType propertyType) const;

    // The zone and its facilities together. Only the model writes these.
    int TotalLevel = 0, TotalMaxLevel = 0;
    int TotalSettlementAmount = 0; // what a served passenger pays, before the multiple
    int TotalCustomerFlow = 0;
    int TotalTips = 0;
    float TotalCustomerEfficiency = 0;
    int TotalCapacity = 0;
    int TotalPowerGeneration = 0, TotalPowerConsumption = 0;

    /// The crowd counts here the passengers whose service is put off.
    int PostponeActorCount = 0;

private:
    friend class SimObjectModel; // reports the changes of the zone and its facilities

    std::optional<LevelRow> RowAt(int level) const override { return RowOf(InfoAt(_upgradeInfo.LevelData, level)); }
    int ExtraPowerDemand() const override;
    double UpgradeTimeSpent() const;

    void OnLevelChanged(int oldLevel, int newLevel);
    void OnScoreChanged(int scoreDelta);
    void OnPropertiesChanged_CustomerEfficiency(float oldValue, float newValue);
    void OnPropertiesChanged_PowerGeneration(int oldValue, int newValue);
    void OnPropertiesChanged_PowerConsumption(int oldValue, int newValue);
    void OnPropertiesChanged_MaxCrowdCount(int oldValue, int newValue);
    void OnPropertiesChanged_MaxCrowdStandCount(int oldValue, int newValue);
    void OnPropertiesChanged_CustomerFlow(int oldValue, int newValue);
    void OnPropertiesChanged_CashIncome(int oldValue, int newValue);
    void OnPropertiesChanged_TipsIncome(int oldValue, int newValue);
    void OnPropertiesChanged_FinalTipsIncome(int oldValue, int newValue);
    template <class Number> void MoveTotal(Number& total, Number oldValue, Number newValue);

    const DevZoneInfo& _info;
    const DevZoneUpgradeInfo& _upgradeInfo;
    DevZoneState _currentState = DevZoneState::Inactive;
    std::vector<FacilityModel*> _facilityModelList;
};

} // namespace AppLogic
