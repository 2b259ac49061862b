#include "orders/board/OrderManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/TableManager.h"
#include "config/rows/Zones.h"
#include "fleet/AircraftModel.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderResourceBubble.h"
#include "orders/board/OrderRules.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

static bool IsOperationalTerminal(int mapId, int zoneId)
{
    const SimManager& sim = SimManager::Instance();
    const auto isIt = [&](const DevZoneInfo* zone) {
        return zone->Id == zoneId && zone->Type == DevZoneType::Terminal;
    };
    return std::ranges::any_of(sim.GetTargetLevelDevZoneInfo(mapId), isIt)
        && sim.GetDevZoneCurrentState(zoneId) == DevZoneState::Operational;
}

std::optional<int> OrderManager::UnlockRatingOf(GameCurrencyType resource)
{
    const auto* row = TableManager::Tables().TbOrderResourceUnlockInfo.GetOrDefault(resource);
    return row ? std::optional(row->UnlockGlobalLevel) : std::nullopt;
}

bool OrderManager::IsResourceUnlocked(GameCurrencyType resource)
{
    const std::optional<int> needed = UnlockRatingOf(resource);
    return needed && App::Instance().AccountManager().GlobalRating() >= *needed;
}

void OrderManager::EvaluateOrderResourceMaxStorage()
{
    using enum GameCurrencyType;
    const OrderConfig& config = OrderConfig::Instance();
    const auto bonus =
        Floor<int64_t>(App::Instance().AccountManager().GetCurrentEmployeeBuffFactor(EmployeeBuffType::OrderStorage));
    _maxStorage = {
        {OrderResource1, config.ResourceOrderCapacity1 + bonus},
        {OrderResource2, config.ResourceOrderCapacity2 + bonus},
        {OrderResource3, config.ResourceOrderCapacity3 + bonus},
        {OrderResource4, config.ResourceOrderCapacity4 + bonus},
    };
}

int64_t OrderManager::GetOrderResourceMaxStorage(GameCurrencyType resource) const
{
    const auto cap = _maxStorage.find(resource);
    return cap == _maxStorage.end() ? 0 : cap->second;
}

void OrderManager::SpawnOrderResource(int terminalId, int howMany)
{
    SpawnOrderResource(SimManager::Instance().TargetLevelId(), terminalId, howMany);
}

void OrderManager::SpawnOrderResource(int mapId, int terminalId, int howMany)
{
    const auto board = _archives.find(mapId);
    if (!IsUnlock() || board == _archives.end() || !IsOperationalTerminal(mapId, terminalId))
        return;

    const TerminalOrderSystemConfig& terminal = TableManager::Tables().TbTerminalOrderSystemConfig.Get(terminalId);
    std::vector<int> weights;
    for (const OrderResourceWeight& entry : terminal.OrderResourceWeights)
        weights.push_back(IsResourceUnlocked(entry.CurrencyType) ? entry.Weight : 0);
    const std::vector<int> shares = OrderRules::Split(howMany, weights);

    RecordTransaction transaction(ETransactionName::OrderResourceSpawn, /*isEssential=*/false);
    TerminalStorageArchive& storage = board->second.TerminalStorageMap[terminalId];
    storage.TerminalId = terminalId;
    for (size_t i = 0; i < shares.size(); ++i) {
        const GameCurrencyType type = terminal.OrderResourceWeights[i].CurrencyType;
        int64_t& stored = storage.StoredCurrencyMap[type];
        stored = std::min<int64_t>(stored + shares[i], OrderRules::StorageMax(terminal, type));
    }
    RefreshOrderResBubble(terminalId);
}

void OrderManager::SpawnOrderResourceAircraftAction(const AirportTerminalZone& zone, const AircraftModel& aircraft)
{
    SpawnOrderResource(zone.DevZoneId, aircraft.AttributeCurrent.CargoCapacity);
}

bool OrderManager::CollectOrderResourceFromTerminalStorage(int terminalId, GameCurrencyType type)
{
    const int64_t stored = GetTerminalStoredCurrency(terminalId, type);
    if (stored < 1)
        return true;
    App& app = App::Instance();
    const int64_t moved = std::min(stored, GetOrderResourceMaxStorage(type) - app.AccountManager().GetCurrency(type));
    if (moved < 1 || !app.SimManager().IsLevelValid()) // a map that is still being entered credits nothing
        return false;

    RecordTransaction transaction(ETransactionName::OrderResourceSpawn, /*isEssential=*/true);
    _board->TerminalStorageMap[terminalId].StoredCurrencyMap[type] -= moved;
    app.AccountManager().AddCurrency(type, moved, /*isSendMessage=*/false);
    UpdateRedDot();
    if (IsAnyOrderReady())
        app.GameUIHintManager().TriggerOneTimeHint(CollectedHintId);
    return true;
}

int64_t OrderManager::GetTerminalStoredCurrency(int terminalId, GameCurrencyType type) const
{
    if (!_board || !_board->TerminalStorageMap.contains(terminalId))
        return 0;
    const auto& amounts = _board->TerminalStorageMap.at(terminalId).StoredCurrencyMap;
    return amounts.contains(type) ? amounts.at(type) : 0;
}

int OrderManager::GetTerminalMaxStorageByCurrencyType(int terminalId, GameCurrencyType type) const
{
    return OrderRules::StorageMax(TableManager::Tables().TbTerminalOrderSystemConfig.Get(terminalId), type);
}

void OrderManager::OpenBubbles()
{
    for (DevZone* zone : SimManager::Instance().DevZoneControllers().List()) {
        const auto* terminal = dynamic_cast<const AirportTerminalZone*>(zone);
        if (!terminal)
            continue;
        const auto& kinds =
            TableManager::Tables().TbTerminalOrderSystemConfig.Get(zone->DevZoneId).OrderResourceWeights;
        for (size_t i = 0; i < kinds.size(); ++i) {
            auto& bubble = UIManager::Instance()
                               .OpenWorldUI(WorldUIId::OrderResourceBubble, terminal->GetOrderResourceBubbleRoot(i),
                                   /*needAnim=*/false, /*needFollowTransform=*/true)
                               .As<OrderResourceBubble>();
            bubble.Init(zone->RefModel(), kinds[i].CurrencyType, /*isTutorialRef=*/_bubbles.empty());
            _bubbles.emplace(zone->DevZoneId, bubble);
        }
    }
}

void OrderManager::RefreshOrderResBubble(int terminalId)
{
    for (const auto& [id, bubble] : _bubbles) {
        if (id == terminalId && bubble)
            bubble->RefreshData();
    }
}

void OrderManager::CloseBubbles()
{
    for (const auto& [terminalId, bubble] : _bubbles) {
        if (bubble)
            UIManager::Instance().CloseWorldUI(*bubble, /*needAnim=*/false);
    }
    _bubbles.clear();
}

} // namespace AppLogic
