#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(AirRouteSystemVersion, int, NoVersion, Init);

struct AirRouteSlotRecord {
    RecordText EmptyStr; // always null
    int TargetLocationId = 0;

    template <class F> void Fields(F& f)
    {
        f("EmptyStr", EmptyStr);
        f("TargetLocationId", TargetLocationId);
    }
};

struct AirRouteMapRecord {
    int Id = 0;
    RecordMap<AirRouteSlotRecord> AirRouteSlotRecords; // by slot id
    RecordIdSet UnlockedRegionIds;

    template <class F> void Fields(F& f)
    {
        f("Id", Id);
        f("AirRouteSlotRecords", AirRouteSlotRecords);
        f("UnlockedRegionIds", UnlockedRegionIds);
    }
};

struct AirRouteLocationRecord {
    RecordText EmptyStr; // always null
    int CurrentLevel = 0;
    int CurrentExp = 0;
    bool IsMaxLevelRewardApplied = false;

    template <class F> void Fields(F& f)
    {
        f("EmptyStr", EmptyStr);
        f("CurrentLevel", CurrentLevel);
        f("CurrentExp", CurrentExp);
        f("IsMaxLevelRewardApplied", IsMaxLevelRewardApplied);
    }
};

struct AirRouteSystemRecord {
    AirRouteSystemVersion Version = AirRouteSystemVersion::NoVersion;
    RecordMap<AirRouteMapRecord> MapRecords; // by map id
    RecordMap<AirRouteLocationRecord> LocationRecords; // by destination id

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("MapRecords", MapRecords);
        f("LocationRecords", LocationRecords);
    }
};

} // namespace Vornet
