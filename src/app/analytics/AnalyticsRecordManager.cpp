/*
 * Keeps analytics counters and the ids of events already sent, and carries them between the game
 * record and memory. Load fills the maps from a record and Save writes them back; in between, the
 * other methods work on memory alone. SetAnalyticsInfo wraps its change in a record transaction.
 */
#include "app/analytics/AnalyticsRecordManager.h"

#include "platform/core/CountUp.h"
#include "platform/core/Numbers.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"

#include <algorithm>

namespace AppLogic {

void AnalyticsRecordManager::Load(const GameRecord& record)
{
    // A record without a version leaves the members at their defaults.
    if (record.version == GameRecordVersion::NoVersion)
        return;

    const AnalyticsRecord& saved = record.AnalyticsRecord;
    _iapRevenueForEditor = saved.iapRevenueForEditor;
    _totalAdWatchCount = saved.TotalAdWatchCount;
    _giftCDKeyUseCount = saved.GiftCDKeyUseCount;
    for (const AnalyticsInfo& counter : saved.analyticsInfos)
        _analyticsInfos[counter.key] = counter.value;
    // Adds to the ids already in memory and doesn't replace them.
    for (const auto& [platform, ids] : saved.AnalyticEventPlatformRecords)
        _analyticEventPlatformRecords[platform].insert(ids.begin(), ids.end());
}

void AnalyticsRecordManager::Save(GameRecord& record)
{
    AnalyticsRecord& saved = record.AnalyticsRecord;
    saved.iapRevenueForEditor = _iapRevenueForEditor;
    saved.TotalAdWatchCount = _totalAdWatchCount;
    saved.GiftCDKeyUseCount = _giftCDKeyUseCount;
    for (const auto& [id, value] : _analyticsInfos)
        saved.analyticsInfos.push_back({id, value});

    // The sets are flattened to lists here, and the result replaces the record's old list whole.
    std::vector<AnalyticEventPlatformRecord> sent;
    for (const auto& [platform, ids] : _analyticEventPlatformRecords)
        sent.push_back({platform, std::vector<std::string>(ids.begin(), ids.end())});
    saved.AnalyticEventPlatformRecords = std::move(sent);
}

int AnalyticsRecordManager::GetAnalyticsData(const std::string& id) const
{
    const auto counter = _analyticsInfos.find(id);
    return counter == _analyticsInfos.end() ? 0 : counter->second;
}

// With 7 stored, a 5 gives 5 for Set and 12 for Add, and leaves 7 for Max. An unknown id counts as
// 0, so Max never stores a first value of 0 or less.
void AnalyticsRecordManager::SetAnalyticsInfo(AnalyticsInfoType mode, const std::string& id, int num)
{
    const int before = GetAnalyticsData(id);
    // Leaves before the transaction is opened, so a Max that changes nothing costs none.
    if (mode == AnalyticsInfoType::Max && num <= before)
        return;

    RecordTransaction transaction(ETransactionName::AnalyticsChange, /*isEssential=*/true);
    // Adds as double because the sum of two ints may not fit an int.
    _analyticsInfos[id] = mode == AnalyticsInfoType::Add ? Truncate(static_cast<double>(before) + num) : num;
}

bool AnalyticsRecordManager::IsAnalyticEventTriggered(AnalyticEventPlatform platform, const std::string& id) const
{
    // Uses find, since indexing would create an entry for each platform asked about.
    const auto sent = _analyticEventPlatformRecords.find(platform);
    return sent != _analyticEventPlatformRecords.end() && sent->second.contains(id);
}

void AnalyticsRecordManager::RecordAnalyticEventTriggered(AnalyticEventPlatform platform, const std::string& id)
{
    _analyticEventPlatformRecords[platform].insert(id);
}

void AnalyticsRecordManager::RecordAdWatched()
{
    CountUp(_totalAdWatchCount);
}

} // namespace AppLogic
