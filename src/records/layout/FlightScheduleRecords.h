#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(FlightScheduleRecordVersion, int, NoVersion, Init);

struct TerminalFlightScheduleRecord {
    int TerminalId = 0; // always 0: the key names the terminal
    RecordList<int> ScheduleTable; // an aircraft id for each hour, -1 for none

    template <class F> void Fields(F& f) { FIELDS(f, TerminalId, ScheduleTable); }
};

struct SimLevelFlightScheduleRecord {
    int SimLevelId = 0; // always 0: the key names the map
    RecordMap<TerminalFlightScheduleRecord> TerminalRecords;

    template <class F> void Fields(F& f) { FIELDS(f, SimLevelId, TerminalRecords); }
};

struct FlightScheduleSystemRecord {
    FlightScheduleRecordVersion Version = FlightScheduleRecordVersion::NoVersion;
    RecordMap<SimLevelFlightScheduleRecord> SimLevelFlightScheduleRecords;

    template <class F> void Fields(F& f) { FIELDS(f, Version, SimLevelFlightScheduleRecords); }
};

} // namespace Vornet
