#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(LostFoundRecordVersion, int, NoVersion, Init);

struct LostFoundRecord {
    RecordText VersionStr; // always null
    LostFoundRecordVersion Version = LostFoundRecordVersion::NoVersion;
    int TodayTriggerTimes = 0;

    template <class F> void Fields(F& f)
    {
        f("VersionStr", VersionStr);
        f("Version", Version);
        f("TodayTriggerTimes", TodayTriggerTimes);
    }
};

} // namespace Vornet
