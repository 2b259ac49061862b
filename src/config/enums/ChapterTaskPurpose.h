#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// What a task of the quest line counts.
NAMED_ENUM(ChapterTaskPurpose, int, BuildArea, BuildFacilityInArea, UpgradeArea, UpgradeFacilityInArea,
    PlayerLevelReach = 5, ScheduledAircraftNumberReach, UpgradeAircraft = 10, DeliverOrder, GetAircraft);

} // namespace cfg
