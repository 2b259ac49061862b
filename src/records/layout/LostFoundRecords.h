/*
 * Stores how often the lost-and-found was triggered today, next to the version of the record.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(LostFoundRecordVersion, int, NoVersion, Init);

struct LostFoundRecord {
    // It is still listed first, so dropping it would shift the rest.
    RecordText VersionStr; // always null
    LostFoundRecordVersion Version = LostFoundRecordVersion::NoVersion;
    int TodayTriggerTimes = 0;

    template <class F> void Fields(F& f) { FIELDS(f, VersionStr, Version, TodayTriggerTimes); }
};

} // namespace Vornet
