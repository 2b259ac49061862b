#pragma once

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
        f("DevZoneId", DevZoneId);
        f("State", State);
        f("Level", Level);
        f("LastStartUpgradeTimeStamp", LastStartUpgradeTimeStamp);
        f("AcceleratedUpgrade", AcceleratedUpgrade);
        f("NearestUpgradingStateAcceleratedCount", NearestUpgradingStateAcceleratedCount);
        f("LastUpgradeAccelerateTimeStamp", LastUpgradeAccelerateTimeStamp);
    }
};

struct FacilityRecord {
    static constexpr bool IsRaw = true;

    int FacilityId = 0;
    int Level = 0;

    template <class F> void Fields(F& f)
    {
        f("FacilityId", FacilityId);
        f("Level", Level);
    }
};

/// The clock of one map, in seconds.
struct SimLevelRecord {
    static constexpr bool IsRaw = true;

    int LevelId = 0;
    double SimTime = 0;
    double RealTime = 0;
    double LastUpdateAppNow = 0; // the game clock at the map's last tick
    double OfflineTime = 0; // not yet paid out

    template <class F> void Fields(F& f)
    {
        f("LevelId", LevelId);
        f("SimTime", SimTime);
        f("RealTime", RealTime);
        f("LastUpdateAppNow", LastUpdateAppNow);
        f("OfflineTime", OfflineTime);
    }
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
        f("SimVersion", SimVersion);
        f("CurrentSimLevelId", CurrentSimLevelId);
        f("DevZoneRecords", DevZoneRecords);
        f("FacilityRecords", FacilityRecords);
        f("SimLevelRecords", SimLevelRecords);
        f("playerName", playerName);
        f("nameChangeCount", nameChangeCount);
        f("NeedExtraGlobalRating070", NeedExtraGlobalRating070);
    }
};

} // namespace Vornet
