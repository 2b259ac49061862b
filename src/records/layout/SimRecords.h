#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(SimRecordVersion, int, NoVersion, Init, Version070);
NAMED_ENUM(DevZoneState, int, Inactive, Unbuilt, UnderConstruction, Operational, Upgrading);

struct DevZoneRecord {
    static constexpr bool IsRaw = true;

    int DevZoneId = 0;
    DevZoneState State = DevZoneState::Inactive;
    int Level = 0;
    double LastStartUpgradeTimeStamp = 0;
    float AcceleratedUpgrade = 0; // seconds taken off the running construction or upgrade
    int NearestUpgradingStateAcceleratedCount = 0;
    double LastUpgradeAccelerateTimeStamp = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, DevZoneId, State, Level, LastStartUpgradeTimeStamp, AcceleratedUpgrade,
            NearestUpgradingStateAcceleratedCount, LastUpgradeAccelerateTimeStamp);
    }
};

struct FacilityRecord {
    static constexpr bool IsRaw = true;

    int FacilityId = 0;
    int Level = 0;

    template <class F> void Fields(F& f) { FIELDS(f, FacilityId, Level); }
};

/// The clock of one map, in seconds.
struct SimLevelRecord {
    static constexpr bool IsRaw = true;

    int LevelId = 0;
    double SimTime = 0;
    double RealTime = 0;
    double LastUpdateAppNow = 0; // the game clock at the map's last tick
    double OfflineTime = 0; // not yet paid out

    template <class F> void Fields(F& f) { FIELDS(f, LevelId, SimTime, RealTime, LastUpdateAppNow, OfflineTime); }
};

struct SimSystemRecord {
    SimRecordVersion SimVersion = SimRecordVersion::NoVersion;
    int CurrentSimLevelId = 0;
    RecordMap<DevZoneRecord> DevZoneRecords; // of every map, by zone id
    RecordMap<FacilityRecord> FacilityRecords; // of every map, by facility id
    RecordMap<SimLevelRecord> SimLevelRecords; // by map id
    RecordText playerName;
    int nameChangeCount = 0;
    bool NeedExtraGlobalRating070 = false; // counts as true in a record of version `Init`

    template <class F> void Fields(F& f)
    {
        FIELDS(f, SimVersion, CurrentSimLevelId, DevZoneRecords, FacilityRecords, SimLevelRecords, playerName,
            nameChangeCount, NeedExtraGlobalRating070);
    }
};

} // namespace Vornet
