#include "fleet/flights/FlightScheduleManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/Orders.h"
#include "fleet/AircraftManager.h"
#include "framework/utility/ListExtensions.h"
#include "platform/core/Text.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/hints/GameUIHintManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

AircraftManager& Fleet()
{
    return App::Instance().AircraftManager();
}

int CurrentSimLevelId()
{
    return SimManager::Instance().TargetLevelId();
}

int CountAircraft(const std::vector<int>& table)
{
    return static_cast<int>(std::ssize(table) - std::ranges::count(table, FlightScheduleManager::NoAircraft));
}

} // namespace

void FlightScheduleManager::Load(const GameRecord& record)
{
    _simLevelFlightScheduleArchives.clear();
    for (const auto& [simLevelId, map] : record.FlightScheduleSystemRecord.SimLevelFlightScheduleRecords) {
        ScheduleTables& tables = _simLevelFlightScheduleArchives[simLevelId];
        for (const auto& [terminalId, terminal] : map.TerminalRecords)
            tables[terminalId] = terminal.ScheduleTable;
    }
}

void FlightScheduleManager::Save(GameRecord& record)
{
    // With what the page shows: the game may be closed from here. The player may still discard it.
    auto archives = _simLevelFlightScheduleArchives;
    if (_currentSimLevelScheduleModel.IsAlteredButNotSaved)
        CopyLiveScheduleTo(archives[_currentSimLevelScheduleModel.BelongedSimLevelId]);

    std::map<int, SimLevelFlightScheduleRecord> maps;
    for (const auto& [simLevelId, tables] : archives) {
        std::map<int, TerminalFlightScheduleRecord> terminals;
        for (const auto& [terminalId, table] : tables)
            terminals[terminalId].ScheduleTable = table;
        maps[simLevelId].TerminalRecords = std::move(terminals);
    }
    record.FlightScheduleSystemRecord = {FlightScheduleRecordVersion::Init, std::move(maps)};
}

int FlightScheduleManager::CommittedAircraftId(int simLevelId, int terminalId, int shiftIndex) const
{
    const auto tables = _simLevelFlightScheduleArchives.find(simLevelId);
    if (tables == _simLevelFlightScheduleArchives.end())
        return NoAircraft;
    const auto table = tables->second.find(terminalId);
    if (table == tables->second.end() || shiftIndex >= ScheduleShiftCount || !IsInRange(table->second, shiftIndex))
        return NoAircraft;
    const int aircraftId = table->second[static_cast<size_t>(shiftIndex)];
    return TableManager::Tables().TbAircraft.GetOrDefault(aircraftId) ? aircraftId : NoAircraft;
}

std::optional<int> FlightScheduleManager::TryGetTerminalSchedule(int terminalId, int shiftIndex) const
{
    const int aircraftId = CommittedAircraftId(CurrentSimLevelId(), terminalId, shiftIndex);
    return aircraftId == NoAircraft ? std::nullopt : std::optional(aircraftId);
}

const AircraftModel* FlightScheduleManager::ScheduledAircraft(int terminalId, int shiftIndex) const
{
    const std::optional<int> aircraftId = TryGetTerminalSchedule(terminalId, shiftIndex);
    return aircraftId ? Fleet().GetAircraftModel(*aircraftId) : nullptr;
}

void FlightScheduleManager::SyncSingleTerminalScheduleArchive(
    int simLevelId, int terminalId, std::vector<int>& list) const
{
    list.clear();
    for (int shift = 0; shift < ScheduleShiftCount; ++shift)
        list.push_back(CommittedAircraftId(simLevelId, terminalId, shift));
}

void FlightScheduleManager::BuildScheduleModel()
{
    SimLevelScheduleModel& model = _currentSimLevelScheduleModel = {.BelongedSimLevelId = CurrentSimLevelId()};
    for (DevZoneModel* zone : SimManager::Instance().DevZoneModels().OfType(DevZoneType::Terminal)) {
        model.TerminalDataInSimLevel.push_back({.TerminalId = zone->Id(),
            .DevZoneModel = zone,
            .ScheduleAttribute = TableManager::Tables().TbTerminalScheduleConfig.GetOrDefault(zone->Id())});
    }
    ResetScheduleFormArchive();
}

int FlightScheduleManager::MinLevelRequired(int terminalId)
{
    const TerminalScheduleAttribute* row = TableManager::Tables().TbTerminalScheduleConfig.GetOrDefault(terminalId);
    return row ? row->AssignMinLevelRequire : 0;
}

bool FlightScheduleManager::ValidateAssignAircraft(int terminalId, int aircraftId) const
{
    if (aircraftId == NoAircraft)
        return true;
    const AircraftModel* aircraft = Fleet().GetAircraftModel(aircraftId);
    if (!aircraft)
        throw std::out_of_range(Fill("The fleet has no aircraft {0}", aircraftId));
    return aircraft->IsUnlocked && aircraft->Level() >= MinLevelRequired(terminalId);
}

bool FlightScheduleManager::AssignAircraftToScheduleTable(int aircraftId, int terminalId, int shiftIndex)
{
    TerminalData* terminal = _currentSimLevelScheduleModel.Find(terminalId);
    if (!terminal || !IsInRange(terminal->ScheduleTable, shiftIndex) || !terminal->DevZoneModel->IsOperational())
        return false;
    if (terminal->ScheduleTable[static_cast<size_t>(shiftIndex)] == aircraftId
        || !ValidateAssignAircraft(terminalId, aircraftId))
        return false;
    SetShift(*terminal, shiftIndex, aircraftId);
    return true;
}

bool FlightScheduleManager::UnassignAircraftFromScheduleTable(int terminalId, int shiftIndex)
{
    TerminalData* terminal = _currentSimLevelScheduleModel.Find(terminalId);
    if (!terminal || !IsInRange(terminal->ScheduleTable, shiftIndex)
        || terminal->ScheduleTable[static_cast<size_t>(shiftIndex)] == NoAircraft)
        return false;
    SetShift(*terminal, shiftIndex, NoAircraft);
    return true;
}

bool FlightScheduleManager::UnassignAllAircraftInTerminal(int terminalId)
{
    for (int shift = 0; shift < ScheduleShiftCount; ++shift)
        UnassignAircraftFromScheduleTable(terminalId, shift);
    return _currentSimLevelScheduleModel.Find(terminalId) != nullptr;
}

void FlightScheduleManager::SetShift(TerminalData& terminal, int shiftIndex, int aircraftId)
{
    RecordTransaction transaction(ETransactionName::FlightScheduleTableChange, /*isEssential=*/false);
    const int oldId = std::exchange(terminal.ScheduleTable[static_cast<size_t>(shiftIndex)], aircraftId);
    if (AircraftModel* old = Fleet().GetAircraftModel(oldId))
        old->UpdateScheduleAssignState(std::nullopt, -1);
    if (AircraftModel* aircraft = Fleet().GetAircraftModel(aircraftId))
        aircraft->UpdateScheduleAssignState(terminal.TerminalId, shiftIndex);
    _currentSimLevelScheduleModel.IsAlteredButNotSaved = true;
}

void FlightScheduleManager::CopyLiveScheduleTo(ScheduleTables& tables) const
{
    const SimLevelScheduleModel& model = _currentSimLevelScheduleModel;
    for (const TerminalData& terminal : model.TerminalDataInSimLevel) {
        std::vector<int>& table = tables[terminal.TerminalId];
        table.resize(std::max(table.size(), terminal.ScheduleTable.size()), NoAircraft); // a longer one keeps its tail
        for (int shift = 0; shift < ScheduleShiftCount; ++shift) {
            // An hour that the player left alone may hold an aircraft that this build doesn't know
            const int aircraftId = terminal.ScheduleTable[static_cast<size_t>(shift)];
            if (aircraftId != CommittedAircraftId(model.BelongedSimLevelId, terminal.TerminalId, shift))
                table[static_cast<size_t>(shift)] = aircraftId;
        }
    }
}

void FlightScheduleManager::ApplyCurrentLevelScheduleToArchive()
{
    SimLevelScheduleModel& model = _currentSimLevelScheduleModel;
    if (model.BelongedSimLevelId != CurrentSimLevelId())
        return;
    {
        RecordTransaction transaction(ETransactionName::FlightScheduleTableChange, /*isEssential=*/true);
        CopyLiveScheduleTo(_simLevelFlightScheduleArchives[model.BelongedSimLevelId]);
        model.IsAlteredButNotSaved = false;
    }
    MessageSystem::Send(FlightScheduleChangeEvent{});
    UpdateCanAssignHint();
}

void FlightScheduleManager::CommitEdits()
{
    if (_currentSimLevelScheduleModel.IsAlteredButNotSaved)
        ApplyCurrentLevelScheduleToArchive();
}

void FlightScheduleManager::ResetScheduleFormArchive()
{
    SimLevelScheduleModel& model = _currentSimLevelScheduleModel;
    std::optional<RecordTransaction> transaction; // the last save may hold what is discarded
    if (std::exchange(model.IsAlteredButNotSaved, false))
        transaction.emplace(ETransactionName::FlightScheduleTableChange, /*isEssential=*/true);
    for (TerminalData& terminal : model.TerminalDataInSimLevel)
        SyncSingleTerminalScheduleArchive(model.BelongedSimLevelId, terminal.TerminalId, terminal.ScheduleTable);
    UpdateAllAircraftAssignState();
    UpdateCanAssignHint();
}

void FlightScheduleManager::UpdateAllAircraftAssignState() const
{
    for (AircraftModel* aircraft : Fleet().GetAllAircraftModel())
        aircraft->UpdateScheduleAssignState(std::nullopt, -1);
    for (const TerminalData& terminal : _currentSimLevelScheduleModel.TerminalDataInSimLevel) {
        for (int shift = 0; shift < ScheduleShiftCount; ++shift) {
            if (AircraftModel* aircraft = Fleet().GetAircraftModel(terminal.ScheduleTable[static_cast<size_t>(shift)]))
                aircraft->UpdateScheduleAssignState(terminal.TerminalId, shift);
        }
    }
}

bool FlightScheduleManager::CheckAnyAircraftCanBeAssigned() const
{
    const auto hasRoom = [](const TerminalData& terminal) {
        return terminal.DevZoneModel->IsBuilt() && std::ranges::count(terminal.ScheduleTable, NoAircraft) > 0;
    };
    const auto isIdle = [](const AircraftModel* aircraft) {
        return aircraft->IsUnlocked && !aircraft->AssignedTerminalId;
    };
    return std::ranges::any_of(_currentSimLevelScheduleModel.TerminalDataInSimLevel, hasRoom)
        && std::ranges::any_of(Fleet().GetAllAircraftModel(), isIdle);
}

void FlightScheduleManager::UpdateCanAssignHint() const
{
    App::Instance().GameUIHintManager().SetPermanentStateHint(CanAssignHintId, CheckAnyAircraftCanBeAssigned());
}

void FlightScheduleManager::TryTriggerNoFlightUIHint() const
{
    const auto standsIdle = [shift = CurrentShiftIndex()](const TerminalData& terminal) {
        return terminal.DevZoneModel->IsOperational() && IsInRange(terminal.ScheduleTable, shift)
            && terminal.ScheduleTable[static_cast<size_t>(shift)] == NoAircraft;
    };
    GameUIHintManager& hints = App::Instance().GameUIHintManager();
    if (hints.IsOneTimeHintReady(NoFlightHintId)
        && std::ranges::any_of(_currentSimLevelScheduleModel.TerminalDataInSimLevel, standsIdle))
        hints.TriggerOneTimeHint(NoFlightHintId);
}

int FlightScheduleManager::GetCurrentAssignedAircraftCount(int terminalId) const
{
    const TerminalData* terminal = _currentSimLevelScheduleModel.Find(terminalId);
    return terminal ? CountAircraft(terminal->ScheduleTable) : 0;
}

int FlightScheduleManager::GetCommittedAircraftCount(int terminalId) const
{
    std::vector<int> table;
    SyncSingleTerminalScheduleArchive(CurrentSimLevelId(), terminalId, table);
    return CountAircraft(table);
}

std::string FlightScheduleManager::GetTerminalShortNameIdt(int terminalId) const
{
    const TerminalData* terminal = _currentSimLevelScheduleModel.Find(terminalId);
    return terminal && terminal->ScheduleAttribute ? terminal->ScheduleAttribute->ShortNameIdt : std::string();
}

const AircraftSpecialtyData* FlightScheduleManager::GetTerminalSpecialtyData(int terminalId) const
{
    const TerminalData* terminal = _currentSimLevelScheduleModel.Find(terminalId);
    return terminal && terminal->ScheduleAttribute ? terminal->ScheduleAttribute->SpecialtyIdRequire_Ref : nullptr;
}

std::string FlightScheduleManager::GetDepartureTime(int shiftIndex)
{
    return Fill("{0}:00", shiftIndex);
}

} // namespace AppLogic
