#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GachaRecordVersion, int, NoVersion, Init);
NAMED_ENUM(GachaRecordV2Version, int, NoVersion, Init);

struct GachaSlotRecord {
    static constexpr bool IsRaw = true;

    bool IsClaimed = false;
    int RewardItemId = 0;

    template <class F> void Fields(F& f)
    {
        f("IsClaimed", IsClaimed);
        f("RewardItemId", RewardItemId);
    }
};

struct GachaSlotGroupRecord {
    int Id = 0; // always 0
    double ActivationTimestamp = 0;
    RecordList<GachaSlotRecord> GachaSlotList;

    template <class F> void Fields(F& f)
    {
        f("Id", Id);
        f("ActivationTimestamp", ActivationTimestamp);
        f("GachaSlotList", GachaSlotList);
    }
};

struct GachaPoolRecord {
    int Id = 0;
    int GachaCounter = 0;
    RecordMap<GachaSlotGroupRecord> ActiveGachaSlotGroupDict; // the current group, if any, under key 0
    int AdsPaidTimesUsed = 0;
    double LastAdsPayResetTimeStamp = 0;
    double LastFreeOfChargeAdsPayTimeStamp = 0;
    int GachaSlotGroupCreateCounter = 0;

    template <class F> void Fields(F& f)
    {
        f("Id", Id);
        f("GachaCounter", GachaCounter);
        f("ActiveGachaSlotGroupDict", ActiveGachaSlotGroupDict);
        f("AdsPaidTimesUsed", AdsPaidTimesUsed);
        f("LastAdsPayResetTimeStamp", LastAdsPayResetTimeStamp);
        f("LastFreeOfChargeAdsPayTimeStamp", LastFreeOfChargeAdsPayTimeStamp);
        f("GachaSlotGroupCreateCounter", GachaSlotGroupCreateCounter);
    }
};

/// The slot-group gacha.
struct GachaSystemRecord {
    GachaRecordVersion Version = GachaRecordVersion::NoVersion;
    int GlobalGachaCounter = 0;
    RecordMap<GachaPoolRecord> GachaPoolRecords; // by pool id

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("GlobalGachaCounter", GlobalGachaCounter);
        f("GachaPoolRecords", GachaPoolRecords);
    }
};

struct GachaPoolRecordV2 {
    RecordText VersionStr; // always null
    int Id = 0;
    int GachaCounter = 0;
    int AdsPaidTimesUsed = 0;
    double LastAdsPayResetTimeStamp = 0;
    double LastFreeOfChargeAdsPayTimeStamp = 0;
    int TenGachaCounter = 0; // the first ten-draw's guarantee holds while this is 0

    template <class F> void Fields(F& f)
    {
        f("VersionStr", VersionStr);
        f("Id", Id);
        f("GachaCounter", GachaCounter);
        f("AdsPaidTimesUsed", AdsPaidTimesUsed);
        f("LastAdsPayResetTimeStamp", LastAdsPayResetTimeStamp);
        f("LastFreeOfChargeAdsPayTimeStamp", LastFreeOfChargeAdsPayTimeStamp);
        f("TenGachaCounter", TenGachaCounter);
    }
};

/// The aircraft boxes.
struct GachaSystemRecordV2 {
    GachaRecordV2Version Version = GachaRecordV2Version::NoVersion;
    int GlobalGachaCounter = 0;
    RecordMap<GachaPoolRecordV2> GachaPoolRecords; // by pool id
    int GachaScore = 0;

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("GlobalGachaCounter", GlobalGachaCounter);
        f("GachaPoolRecords", GachaPoolRecords);
        f("GachaScore", GachaScore);
    }
};

} // namespace Vornet
