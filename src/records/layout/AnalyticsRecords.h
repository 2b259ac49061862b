#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(AnalyticEventPlatform, int, Attribution, AppAnalytics);

/// A named counter.
struct AnalyticsInfo {
    RecordText key;
    int value = 0;

    template <class F> void Fields(F& f) { FIELDS(f, key, value); }
};

/// The one-shot events already sent on one channel.
struct AnalyticEventPlatformRecord {
    AnalyticEventPlatform Platform = AnalyticEventPlatform::Attribution;
    RecordList<std::string> TriggeredAnalyticEventIds;

    template <class F> void Fields(F& f) { FIELDS(f, Platform, TriggeredAnalyticEventIds); }
};

/// Has no version of its own: it counts when the game record has one.
struct AnalyticsRecord {
    RecordList<AnalyticsInfo> analyticsInfos;
    double iapRevenueForEditor = 0; // carried from save to save
    RecordList<AnalyticEventPlatformRecord> AnalyticEventPlatformRecords;
    int TotalAdWatchCount = 0;
    int GiftCDKeyUseCount = 0; // carried from save to save

    template <class F> void Fields(F& f)
    {
        FIELDS(
            f, analyticsInfos, iapRevenueForEditor, AnalyticEventPlatformRecords, TotalAdWatchCount, GiftCDKeyUseCount);
    }
};

} // namespace Vornet
