#pragma once

#include "platform/core/Fields.h"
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
        FIELDS(f, Id, Rank, EquipmentsLevelList, NeverCheckByPlayer, CurrentSpecialtyId);
    }
};

struct AircraftSystemRecord {
    AircraftRecordVersion AircraftVersion = AircraftRecordVersion::NoVersion;
    RecordList<AircraftRecord> AircraftRecords; // in the fleet's order

    template <class F> void Fields(F& f) { FIELDS(f, AircraftVersion, AircraftRecords); }
};

} // namespace Vornet
