/*
 * Lays out the saved air routes: the slots and unlocked regions of each map, and the progress of
 * each destination. Progress is stored beside the maps, not inside them, so a destination has one
 * level however many slots name it.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(AirRouteSystemVersion, int, NoVersion, Init);

struct AirRouteSlotRecord {
    RecordText EmptyStr; // always null
    int TargetLocationId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, EmptyStr, TargetLocationId); }
};

struct AirRouteMapRecord {
    int Id = 0;
    RecordMap<AirRouteSlotRecord> AirRouteSlotRecords; // by slot id
    RecordIdSet UnlockedRegionIds;

    template <class F> void Fields(F& f) { FIELDS(f, Id, AirRouteSlotRecords, UnlockedRegionIds); }
};

struct AirRouteLocationRecord {
    RecordText EmptyStr; // always null
    int CurrentLevel = 0;
    int CurrentExp = 0;
    // Stored apart from `CurrentLevel`, because the level alone doesn't tell whether the reward
    // was already applied.
    bool IsMaxLevelRewardApplied = false;

    template <class F> void Fields(F& f) { FIELDS(f, EmptyStr, CurrentLevel, CurrentExp, IsMaxLevelRewardApplied); }
};

struct AirRouteSystemRecord {
    // Stays `NoVersion` in a record that nothing has filled.
    AirRouteSystemVersion Version = AirRouteSystemVersion::NoVersion;
    RecordMap<AirRouteMapRecord> MapRecords; // by map id
    RecordMap<AirRouteLocationRecord> LocationRecords; // by destination id

    template <class F> void Fields(F& f) { FIELDS(f, Version, MapRecords, LocationRecords); }
};

} // namespace Vornet
