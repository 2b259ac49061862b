#pragma once

#include "app/Prelude.h"

namespace AppLogic {

class DevZoneModel;
class FacilityModel;
class InteractionPointOwner;

// The clock: each at most once a frame
struct SimTimeMinuteEvent { };
struct SimTimeHourEvent { };
struct SimTimeDayEvent { };

// A map switch sends these four in this order; the first two name the old map
struct LeaveLevelPreEvent {
    int LevelId = 0;
};
struct LeaveLevelPostEvent {
    int LevelId = 0;
};
struct EntryLevelPreEvent {
    int LevelId = 0;
};
struct EntryLevelPostEvent {
    int LevelId = 0;
};

// The map's power totals
struct TotalPowerGenerationUpdateEvent {
    int OldValue = 0, NewValue = 0;
};
struct TotalElectricityConsumptionUpdateEvent {
    int OldValue = 0, NewValue = 0;
};
struct SurplusElectricityUpdateEvent {
    int OldValue = 0, NewValue = 0;
};

/// A zone has reached its next level.
struct DevZoneUpgradeEvent {
    AppLogic::DevZoneModel* DevZoneModel = nullptr;
};

struct GlobalDevZoneLevelChanged {
    int DevZoneId = 0;
    int DevZoneLevel = 0;
};

struct DevZoneUpgradeAcceleratedEvent { };

struct FacilityUpgradeEvent {
    AppLogic::FacilityModel* FacilityModel = nullptr;
};

/// A total of the zone has changed. Merged: once a frame for each zone, after all updates.
struct DevZoneDataChangeEvent {
    Ref<AppLogic::DevZoneModel> DevZoneModel;

    friend bool operator==(const DevZoneDataChangeEvent&, const DevZoneDataChangeEvent&) = default;
};

struct TradeSettlementEvent {
    InteractionPointOwner* Target = nullptr;
    int SettlementAmount = 0;
};

struct TipSettlementEvent {
    int SettlementAmount = 0;
};

/// The tips of one zone or facility, not the map's total.
struct TotalTipUpdateEvent {
    int OldValue = 0, NewValue = 0;
};

struct PlayerNameChangeEvent { };

} // namespace AppLogic
