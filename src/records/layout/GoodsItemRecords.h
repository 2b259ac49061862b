/*
 * Keeps what has happened to each item of the goods catalogue: when it was unlocked, how often it
 * was bought and how often it was pushed. The three histories are separate maps, so an item can be
 * missing from one and present in another. The first-purchase gifts are tracked apart from them,
 * as a plain set of ids.
 */
#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GoodsItemRecordVersion, int, NoVersion, Init);

struct GoodsItemUnlockRecord {
    // As the three item records are raw, anything new about an item needs a new member at the end
    // of the system record.
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    double UnlockTimeStamp = 0;

    template <class F> void Fields(F& f) { FIELDS(f, GoodsItemId, UnlockTimeStamp); }
};

struct GoodsItemPurchaseRecord {
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    int PurchasedTimes = 0;

    template <class F> void Fields(F& f) { FIELDS(f, GoodsItemId, PurchasedTimes); }
};

struct GoodsItemPushRecord {
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    int PushedTimes = 0;
    double LastPushTimeStamp = 0;
    int CustomParameter = 0; // rewarded ads watched towards the next push

    template <class F> void Fields(F& f) { FIELDS(f, GoodsItemId, PushedTimes, LastPushTimeStamp, CustomParameter); }
};

/// The goods catalogue, by goods id.
struct GoodsItemSystemRecord {
    GoodsItemRecordVersion Version = GoodsItemRecordVersion::NoVersion;
    RecordMap<GoodsItemUnlockRecord> GoodsItemUnlockRecords;
    RecordMap<GoodsItemPurchaseRecord> GoodsItemPurchaseRecords;
    RecordMap<GoodsItemPushRecord> GoodsItemPushRecords;
    RecordIdSet AppliedFirstPurchaseGiftGoodsItemId;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Version, GoodsItemUnlockRecords, GoodsItemPurchaseRecords, GoodsItemPushRecords,
            AppliedFirstPurchaseGiftGoodsItemId);
    }
};

} // namespace Vornet
