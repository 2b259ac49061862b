/*
 * Stores one day's online time, the last sign-in time and the claimed rewards.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(OnlineDurationRecordVersion, int, NoVersion, Init);

/// Today's online-time rewards.
struct OnlineDurationRecord {
    OnlineDurationRecordVersion Version = OnlineDurationRecordVersion::NoVersion;
    std::int64_t LastSignInDateTime = 0;
    int AccumulatedOnlineDuration = 0; // seconds
    // Free and ad claims are kept apart, so one id can be in both sets, though only once in each.
    RecordIdSet RewardClaimedFree;
    RecordIdSet RewardClaimedAd;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Version, LastSignInDateTime, AccumulatedOnlineDuration, RewardClaimedFree, RewardClaimedAd);
    }
};

} // namespace Vornet
