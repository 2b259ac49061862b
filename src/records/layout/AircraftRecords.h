#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(AircraftRecordVersion, int, NoVersion, Init);

struct AircraftRecord {
    int Id = 0;
    int Rank = 0;
    RecordList<int> EquipmentsLevelList; // ticket price, passengers, cargo; a missing level is 0
    bool NeverCheckByPlayer = false;
    int CurrentSpecialtyId = 0; // below 1: none

    template <class F> void Fields(F& f)
    {
        f("Id", Id);
        f("Rank", Rank);
        f("EquipmentsLevelList", EquipmentsLevelList);
        f("NeverCheckByPlayer", NeverCheckByPlayer);
        f("CurrentSpecialtyId", CurrentSpecialtyId);
    }
};

struct AircraftSystemRecord {
    AircraftRecordVersion AircraftVersion = AircraftRecordVersion::NoVersion;
    RecordList<AircraftRecord> AircraftRecords; // in the fleet's order

    template <class F> void Fields(F& f)
    {
        f("AircraftVersion", AircraftVersion);
        f("AircraftRecords", AircraftRecords);
    }
};

} // namespace Vornet
