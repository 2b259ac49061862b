#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GoodsItemRecordVersion, int, NoVersion, Init);

struct GoodsItemUnlockRecord {
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    double UnlockTimeStamp = 0;

    template <class F> void Fields(F& f)
    {
        f("GoodsItemId", GoodsItemId);
        f("UnlockTimeStamp", UnlockTimeStamp);
    }
};

struct GoodsItemPurchaseRecord {
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    int PurchasedTimes = 0;

    template <class F> void Fields(F& f)
    {
        f("GoodsItemId", GoodsItemId);
        f("PurchasedTimes", PurchasedTimes);
    }
};

struct GoodsItemPushRecord {
    static constexpr bool IsRaw = true;

    int GoodsItemId = 0;
    int PushedTimes = 0;
    double LastPushTimeStamp = 0;
    int CustomParameter = 0; // rewarded ads watched towards the next push

    template <class F> void Fields(F& f)
    {
        f("GoodsItemId", GoodsItemId);
        f("PushedTimes", PushedTimes);
        f("LastPushTimeStamp", LastPushTimeStamp);
        f("CustomParameter", CustomParameter);
    }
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
        f("Version", Version);
        f("GoodsItemUnlockRecords", GoodsItemUnlockRecords);
        f("GoodsItemPurchaseRecords", GoodsItemPurchaseRecords);
        f("GoodsItemPushRecords", GoodsItemPushRecords);
        f("AppliedFirstPurchaseGiftGoodsItemId", AppliedFirstPurchaseGiftGoodsItemId);
    }
};

} // namespace Vornet
