/*
 * Stores the progress of two sign-in calendars, each with its own version, last sign-in time,
 * current day and purchase flag. The seven-day one tracks claims by kind of reward, the three-day
 * one in a single set.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(SevenDayRecordVersion, int, NoVersion, Init);
NAMED_ENUM(NoviceThreeDayRecordVersion, int, NoVersion, Init);

/// Claimed rewards are ids of sign-in days.
struct SevenDaySignInRecord {
    SevenDayRecordVersion Version = SevenDayRecordVersion::NoVersion;
    std::int64_t LastSignInDateTime = 0;
    int CurrentSignInDay = 0;
    bool IsPurchased = false;
    bool RewardClaimedLoop = false; // today's repeating reward, after the last day
    // A day has up to three separate claims, so its id can appear in each of these sets
    // independently of the others.
    RecordIdSet RewardClaimedFree;
    RecordIdSet RewardClaimedWatchAd;
    RecordIdSet RewardClaimedPurchase;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Version, LastSignInDateTime, CurrentSignInDay, IsPurchased, RewardClaimedLoop, RewardClaimedFree,
            RewardClaimedWatchAd, RewardClaimedPurchase);
    }
};

struct NoviceThreeDaySignInRecord {
    RecordText VersionStr; // always null
    NoviceThreeDayRecordVersion Version = NoviceThreeDayRecordVersion::NoVersion;
    std::int64_t LastSignInDateTime = 0;
    int CurrentSignInDay = 0;
    bool IsPurchased = false;
    RecordIdSet RewardClaimed;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, VersionStr, Version, LastSignInDateTime, CurrentSignInDay, IsPurchased, RewardClaimed);
    }
};

} // namespace Vornet
