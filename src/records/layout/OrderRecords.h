/*
 * Stores the order boards of the maps and the counters they share. A board holds its order slots,
 * its rating and, for each terminal, the amounts stored per currency. The daily counters and the
 * ad orders waiting for a slot sit in the system record, so they aren't split by map.
 */
#pragma once

#include "config/enums/CurrencyEnums.h"
#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(OrderSystemVersion, int, NoVersion, Init);
NAMED_ENUM(OrderState, int, DeliverOver, Delivering);

struct OrderSlotRecord {
    static constexpr bool IsRaw = true;

    int SlotId = 0;
    int OrderId = 0;
    // A default slot reads as delivered, so one that was never given an order isn't taken for a
    // running delivery.
    OrderState OrderPhase = OrderState::DeliverOver;
    double OrderStartTimeStamp = 0;
    bool IsAdsOrder = false;

    template <class F> void Fields(F& f) { FIELDS(f, SlotId, OrderId, OrderPhase, OrderStartTimeStamp, IsAdsOrder); }
};

struct TerminalStorageRecord {
    int TerminalId = 0;
    // `RecordMap` takes the value type first: the currency type is the key, the 64-bit amount the
    // value.
    RecordMap<std::int64_t, cfg::GameCurrencyType> StoredCurrencyMap;

    template <class F> void Fields(F& f) { FIELDS(f, TerminalId, StoredCurrencyMap); }
};

/// The order board of one map.
struct GameLevelOrdersRecord {
    int GameLevelId = 0;
    RecordList<OrderSlotRecord> UnlockedOrderSlots;
    int FixedOrderIndex = 0;
    RecordMap<TerminalStorageRecord> TerminalStorageMap; // by terminal id
    int CurrentRating = 0;
    int CurrentRatingExp = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(
            f, GameLevelId, UnlockedOrderSlots, FixedOrderIndex, TerminalStorageMap, CurrentRating, CurrentRatingExp);
    }
};

struct OrderSystemRecord {
    OrderSystemVersion OrderVersion = OrderSystemVersion::NoVersion;
    RecordList<GameLevelOrdersRecord> GameLevelReliveOrdersRecord;
    // No date is stored with the daily counters, so this record can't tell by itself which day
    // they belong to.
    int FreeRefreshOrderCountToday = 0;
    int AdsRefreshOrderCountToday = 0;
    int SucceedOrderCountToday = 0;
    int ReadyToSpawnAdsOrderCount = 0; // earned, and not yet placed on a slot

    template <class F> void Fields(F& f)
    {
        FIELDS(f, OrderVersion, GameLevelReliveOrdersRecord, FreeRefreshOrderCountToday, AdsRefreshOrderCountToday,
            SucceedOrderCountToday, ReadyToSpawnAdsOrderCount);
    }
};

} // namespace Vornet
