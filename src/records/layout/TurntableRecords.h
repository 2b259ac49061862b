#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(TurntableSystemVersion, int, NoVersion, Init);

/// The running wheel group; all defaults when none runs.
struct TurntableWheelRecord {
    int TurntableGroupId = 0;
    std::int64_t TurntableGroupStartTimestamp = 0; // the UTC midnight of its first day
    int WheelCount = 0;
    int GuaranteesCount = 0; // spins since the last guaranteed prize
    RecordIdSet FinishedProcessWheelIds;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TurntableGroupId, TurntableGroupStartTimestamp, WheelCount, GuaranteesCount, FinishedProcessWheelIds);
    }
};

/// The lucky wheel.
struct TurntableRecord {
    TurntableSystemVersion TurntableVersion = TurntableSystemVersion::NoVersion;
    bool HasTurntableSystemUnlock = false;
    int AdsWatchNum = 0; // today
    Vornet::TurntableWheelRecord TurntableWheelRecord;
    int FreeUseWheelCount = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TurntableVersion, HasTurntableSystemUnlock, AdsWatchNum, TurntableWheelRecord, FreeUseWheelCount);
    }
};

} // namespace Vornet
