#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(OnlineDurationRecordVersion, int, NoVersion, Init);

/// Today's online-time rewards.
struct OnlineDurationRecord {
    OnlineDurationRecordVersion Version = OnlineDurationRecordVersion::NoVersion;
    std::int64_t LastSignInDateTime = 0;
    int AccumulatedOnlineDuration = 0; // seconds
    RecordIdSet RewardClaimedFree;
    RecordIdSet RewardClaimedAd;

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("LastSignInDateTime", LastSignInDateTime);
        f("AccumulatedOnlineDuration", AccumulatedOnlineDuration);
        f("RewardClaimedFree", RewardClaimedFree);
        f("RewardClaimedAd", RewardClaimedAd);
    }
};

} // namespace Vornet
