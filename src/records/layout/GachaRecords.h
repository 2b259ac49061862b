/*
 * Lays out the saved state of two gachas that share no records: one keeps groups of prize slots,
 * the other only counters and timestamps. In both, a system record holds a global counter and a
 * map of pool records, and each pool has its own counter and ad-payment state. Storing starts at
 * the `Fields` of the system record and works down through the nested records, so the member order
 * at each level is part of the format.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GachaRecordVersion, int, NoVersion, Init);
NAMED_ENUM(GachaRecordV2Version, int, NoVersion, Init);

struct GachaSlotRecord {
    // A stored slot carries no member count, so a member added even at the end would make existing
    // slot lists unreadable.
    static constexpr bool IsRaw = true;

    bool IsClaimed = false;
    int RewardItemId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, IsClaimed, RewardItemId); }
};

struct GachaSlotGroupRecord {
    int Id = 0; // always 0
    double ActivationTimestamp = 0;
    RecordList<GachaSlotRecord> GachaSlotList;

    template <class F> void Fields(F& f) { FIELDS(f, Id, ActivationTimestamp, GachaSlotList); }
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
        FIELDS(f, Id, GachaCounter, ActiveGachaSlotGroupDict, AdsPaidTimesUsed, LastAdsPayResetTimeStamp,
            LastFreeOfChargeAdsPayTimeStamp, GachaSlotGroupCreateCounter);
    }
};

/// The slot-group gacha.
struct GachaSystemRecord {
    GachaRecordVersion Version = GachaRecordVersion::NoVersion;
    int GlobalGachaCounter = 0;
    RecordMap<GachaPoolRecord> GachaPoolRecords; // by pool id

    template <class F> void Fields(F& f) { FIELDS(f, Version, GlobalGachaCounter, GachaPoolRecords); }
};

struct GachaPoolRecordV2 {
    // Keeps its place at the head of `Fields`: dropping it would shift each later member of a
    // stored pool.
    RecordText VersionStr; // always null
    int Id = 0;
    int GachaCounter = 0;
    int AdsPaidTimesUsed = 0;
    double LastAdsPayResetTimeStamp = 0;
    double LastFreeOfChargeAdsPayTimeStamp = 0;
    int TenGachaCounter = 0; // the first ten-draw's guarantee holds while this is 0

    template <class F> void Fields(F& f)
    {
        FIELDS(f, VersionStr, Id, GachaCounter, AdsPaidTimesUsed, LastAdsPayResetTimeStamp,
            LastFreeOfChargeAdsPayTimeStamp, TenGachaCounter);
    }
};

/// The aircraft boxes.
struct GachaSystemRecordV2 {
    GachaRecordV2Version Version = GachaRecordV2Version::NoVersion;
    int GlobalGachaCounter = 0;
    RecordMap<GachaPoolRecordV2> GachaPoolRecords; // by pool id
    int GachaScore = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Version, GlobalGachaCounter, GachaPoolRecords, GachaScore); }
};

} // namespace Vornet
