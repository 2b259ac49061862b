#pragma once

#include "fleet/AircraftEquipmentType.h"

namespace AppLogic {

/// Sent after its transaction has closed.
struct AircraftUnlockEvent {
    int AircraftId = 0;
};

/// Sent inside its transaction.
struct AircraftRankUpEvent {
    int AircraftId = 0;
    int CurrentRank = 0;
};

/// Sent inside its transaction.
struct AircraftEquipmentLevelUpEvent {
    int AircraftId = 0;
    AircraftEquipmentType EquipmentType{};
    int CurrentLevel = 0;
};

struct AircraftClearNewFlagEvent {
    int AircraftId = 0;
};

} // namespace AppLogic
