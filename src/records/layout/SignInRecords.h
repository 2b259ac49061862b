#pragma once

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
    RecordIdSet RewardClaimedFree;
    RecordIdSet RewardClaimedWatchAd;
    RecordIdSet RewardClaimedPurchase;

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("LastSignInDateTime", LastSignInDateTime);
        f("CurrentSignInDay", CurrentSignInDay);
        f("IsPurchased", IsPurchased);
        f("RewardClaimedLoop", RewardClaimedLoop);
        f("RewardClaimedFree", RewardClaimedFree);
        f("RewardClaimedWatchAd", RewardClaimedWatchAd);
        f("RewardClaimedPurchase", RewardClaimedPurchase);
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
        f("VersionStr", VersionStr);
        f("Version", Version);
        f("LastSignInDateTime", LastSignInDateTime);
        f("CurrentSignInDay", CurrentSignInDay);
        f("IsPurchased", IsPurchased);
        f("RewardClaimed", RewardClaimed);
    }
};

} // namespace Vornet
