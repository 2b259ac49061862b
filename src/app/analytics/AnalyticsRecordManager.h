/*
 * Declares the store behind the analytics counters and the once-only events, which is loaded from
 * and saved to the game record.
 */
#pragma once

#include "app/Prelude.h"
#include "records/IRecorderHandler.h"
#include "records/layout/AnalyticsRecords.h"

namespace AppLogic {

// How a new number meets the stored one: Max keeps the larger of the two.
enum class AnalyticsInfoType { Set, Add, Max };

/// What analytics remembers between runs: named counters, and the events that are sent only once.
class AnalyticsRecordManager final : public IRecorderHandler {
public:
    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    int GetAnalyticsData(const std::string& id) const;
    void SetAnalyticsInfo(AnalyticsInfoType mode, const std::string& id, int num);

    bool IsAnalyticEventTriggered(AnalyticEventPlatform platform, const std::string& id) const;
    void RecordAnalyticEventTriggered(AnalyticEventPlatform platform, const std::string& id);

    int TotalAdWatchCount() const { return _totalAdWatchCount; }
    void RecordAdWatched();

private:
    // An id that was never set has no entry and reads as 0.
    std::map<std::string, int> _analyticsInfos;
    double _iapRevenueForEditor = 0;
    // Ids of the events already sent, kept apart for each platform, so one id can be new to one
    // platform and old to another.
    std::map<AnalyticEventPlatform, std::set<std::string>> _analyticEventPlatformRecords;
    int _totalAdWatchCount = 0;
    int _giftCDKeyUseCount = 0;
};

} // namespace AppLogic
