#pragma once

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
        f("TurntableGroupId", TurntableGroupId);
        f("TurntableGroupStartTimestamp", TurntableGroupStartTimestamp);
        f("WheelCount", WheelCount);
        f("GuaranteesCount", GuaranteesCount);
        f("FinishedProcessWheelIds", FinishedProcessWheelIds);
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
        f("TurntableVersion", TurntableVersion);
        f("HasTurntableSystemUnlock", HasTurntableSystemUnlock);
        f("AdsWatchNum", AdsWatchNum);
        f("TurntableWheelRecord", TurntableWheelRecord);
        f("FreeUseWheelCount", FreeUseWheelCount);
    }
};

} // namespace Vornet
