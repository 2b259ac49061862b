#pragma once

#include "app/Prelude.h"
#include "config/rows/AirRoutes.h"
#include "platform/core/Ref.h"

#include <map>
#include <optional>

// The models keep nothing that is saved: each `Update…` asks the manager again.

namespace AppLogic {

class DevZoneModel;

/// A destination. Its progress is shared by every map that flies there.
struct AirRouteLocationModel {
    const AirRouteLocationInfo& Info;
    int MaxLevel = 0;
    int CurrentLevel = 0;
    int AirRouteSlotTicketPriceBonusCurrent = 0;
    int AirRouteMapTicketPriceBonusCurrent = 0;
    int CurrentExp = 0;
    int TotalExpRequiredToNextLevel = 0;

    int Id() const { return Info.Id; }
    bool IsMaxLevel() const { return CurrentLevel >= MaxLevel; }
    std::optional<int> AssignedAirRouteSlotId() const; // not kept: it changes when a terminal is built
    bool IsAssigned() const { return AssignedAirRouteSlotId().has_value(); }
    bool CanLevelUp() const { return !IsMaxLevel() && CurrentExp >= TotalExpRequiredToNextLevel; }
    float ExpProgress() const; // 0 to 1; full where nothing is required

    void UpdateCurrentExp();
    void UpdateCurrentLevelData();
};

enum class AirRouteRegionUnlockState { Locked, ReadyToUnlock, Unlock };

/// Destinations that open together.
struct AirRouteRegionModel {
    const AirRouteRegionInfo& Info;
    std::vector<AirRouteLocationModel*> ContainedLocationModels;
    AirRouteRegionUnlockState CurrentUnlockState = AirRouteRegionUnlockState::Locked;

    int Id() const { return Info.Id; }
    bool IsUnlock() const { return CurrentUnlockState == AirRouteRegionUnlockState::Unlock; }

    void UpdateUnlockState();
};

/// The route of one terminal.
struct AirRouteSlotModel {
    int Id = 0;
    int BelongedMapId = 0;
    const AirRouteSlotInfo& Info;
    Ref<DevZoneModel> BoundDevZoneModel; // none while another map runs
    AirRouteLocationModel* TargetLocationModel = nullptr;

    int TerminalId() const { return Info.BindSimTerminalZoneId; }
    bool HasTargetLocation() const { return TargetLocationModel != nullptr; }
    bool IsAvailable() const; // its terminal is built

    void UpdateTargetLocationModel();
};

/// The route network of one airport, whose id it bears.
struct AirRouteMapModel {
    const AirRouteMapInfo& Info;
    std::vector<AirRouteRegionModel*> ContainedRegionModels;
    std::vector<AirRouteSlotModel> ContainedSlotModelList;
    int MapTicketPriceBonus = 0;

    int Id() const { return Info.Id; }
    AirRouteSlotModel* FindSlot(int slotId);
    bool IsContainLocationAndRegionUnlocked(int locationId) const;

    void UpdateMapTicketPriceBonus();
};

/// All models by id. They point at each other, so they can be moved but not copied.
struct AirRouteModels {
    AirRouteModels() = default;
    AirRouteModels(AirRouteModels&&) = default;
    AirRouteModels& operator=(AirRouteModels&&) = default;

    std::map<int, AirRouteLocationModel> Locations;
    std::map<int, AirRouteRegionModel> Regions;
    std::map<int, AirRouteMapModel> Maps;
};

} // namespace AppLogic
