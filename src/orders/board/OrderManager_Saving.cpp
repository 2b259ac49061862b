/*
 * Carries the order boards between the saved record and the manager's archives. Load takes over
 * the day's counters, none below zero, and passes each board through ArchiveOf, which fits its
 * slots, terminal stock and rating to the current tables. Save copies archives and counters back
 * and marks the record with a version, because Load leaves the manager as it is when it finds
 * NoVersion.
 */
#include "orders/board/OrderManager.h"
#include "config/TableManager.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/board/OrderRules.h"
#include "records/GameRecord.h"
#include "sim/SimConfig.h"

#include <algorithm>

namespace AppLogic {
namespace {

/// An order that the pool doesn't know stays: its slot reads as empty, and is rolled anew.
std::vector<OrderSlotArchive> KnownSlots(const GameLevelOrdersRecord& saved)
{
    const double now = AppTimeUtil::GetNow();
    std::vector<OrderSlotArchive> slots;
    // Walking the table instead of the record puts the slots in table order, drops saved ones that
    // the table doesn't list, and takes the first of any saved twice.
    for (const OrderSlotInfo& info : TableManager::Tables().TbGameLevelOrderSlot.Get(saved.GameLevelId).SlotInfoList) {
        const auto found = std::ranges::find(saved.UnlockedOrderSlots, info.SlotId, &OrderSlotRecord::SlotId);
        if (found == saved.UnlockedOrderSlots.end())
            continue;
        OrderSlotArchive& slot = slots.emplace_back(*found);
        // A start in the future would make a delivery last longer than its completion time. At now
        // = 1000, a saved 1200 becomes 1000, while 900 stays.
        if (!(slot.OrderStartTimeStamp <= now)) // also when it is no number
            slot.OrderStartTimeStamp = now;
    }
    return slots;
}

std::map<int, TerminalStorageArchive> KnownStorages(const GameLevelOrdersRecord& saved)
{
    std::map<int, TerminalStorageArchive> storages;
    for (const auto& [terminalId, storage] : saved.TerminalStorageMap) {
        const auto* terminal = TableManager::Tables().TbTerminalOrderSystemConfig.GetOrDefault(terminalId);
        if (!terminal)
            continue;
        // The entry is made before its amounts are looked at, so a listed terminal is kept even if
        // none of them passes.
        TerminalStorageArchive& known = storages[terminalId] = {.TerminalId = terminalId};
        for (const auto& [type, amount] : storage.StoredCurrencyMap) {
            // A maximum of 0 drops the currency altogether. With a maximum of 50, a saved 70
            // becomes 50 and -3 becomes 0.
            if (const int most = OrderRules::StorageMax(*terminal, type); most > 0)
                known.StoredCurrencyMap[type] = std::clamp<int64_t>(amount, 0, most);
        }
    }
    return storages;
}

GameLevelOrderArchive ArchiveOf(const GameLevelOrdersRecord& saved)
{
    if (!SimConfig::GetLevelConfig(saved.GameLevelId))
        return saved; // nobody reads it, and it is written back as it came

    const std::vector<int>& steps =
        TableManager::Tables().TbSimLevelOrderRating.Get(saved.GameLevelId).RatingMaxExpList;
    // Needs at least one step, or the upper bound would be -1, below the lower one. With four
    // steps a saved 9 becomes 3, which keeps steps[rating] within the list.
    const int rating = std::clamp(saved.CurrentRating, 0, static_cast<int>(steps.size()) - 1);
    return {
        .GameLevelId = saved.GameLevelId,
        .UnlockedOrderSlots = KnownSlots(saved),
        .FixedOrderIndex = std::max(saved.FixedOrderIndex, 0),
        .TerminalStorageMap = KnownStorages(saved),
        .CurrentRating = rating,
        .CurrentRatingExp = std::clamp(saved.CurrentRatingExp, 0, steps[rating]),
    };
}

} // namespace

void OrderManager::Load(const GameRecord& record)
{
    const OrderSystemRecord& saved = record.OrderSystemRecord;
    if (saved.OrderVersion == OrderSystemVersion::NoVersion)
        return;
    _freeRefreshOrderCountToday = std::max(saved.FreeRefreshOrderCountToday, 0);
    _adsRefreshOrderCountToday = std::max(saved.AdsRefreshOrderCountToday, 0);
    _succeedOrderCountToday = std::max(saved.SucceedOrderCountToday, 0);
    _readyToSpawnAdsOrderCount = std::max(saved.ReadyToSpawnAdsOrderCount, 0);
    // try_emplace keeps what is already there: of two saved boards for one map the first counts,
    // and a second Load replaces the counters but no board.
    for (const GameLevelOrdersRecord& board : saved.GameLevelReliveOrdersRecord)
        _archives.try_emplace(board.GameLevelId, ArchiveOf(board));
}

void OrderManager::Save(GameRecord& record)
{
    std::vector<GameLevelOrdersRecord> boards;
    for (const auto& [mapId, board] : _archives)
        boards.push_back(board);
    record.OrderSystemRecord = {
        .OrderVersion = OrderSystemVersion::Init,
        .GameLevelReliveOrdersRecord = std::move(boards),
        .FreeRefreshOrderCountToday = _freeRefreshOrderCountToday,
        .AdsRefreshOrderCountToday = _adsRefreshOrderCountToday,
        .SucceedOrderCountToday = _succeedOrderCountToday,
        .ReadyToSpawnAdsOrderCount = _readyToSpawnAdsOrderCount,
    };
}

} // namespace AppLogic
