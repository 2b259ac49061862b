#pragma once

#include "crowd/Crowd.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "records/GameRecord.h"

/// What the stories about flights have in common.
namespace Airport {

constexpr int Terminal1 = 109, Terminal2 = 110;

inline FlightScheduleManager& TheSchedule()
{
    return App::Instance().FlightScheduleManager();
}

/// Flies these aircraft, one an hour from midnight on, as if a save had said so. It is the whole schedule.
inline void LoadSchedule(const std::map<int, std::vector<int>>& tablesByTerminal)
{
    GameRecord record;
    for (const auto& [terminalId, table] : tablesByTerminal)
        record.FlightScheduleSystemRecord.SimLevelFlightScheduleRecords[terminalId / 100]
            .TerminalRecords[terminalId]
            .ScheduleTable = table;
    TheSchedule().Load(record);
    TheSchedule().ResetScheduleFormArchive();
}

inline std::vector<int> EveryHour(int aircraftId)
{
    return std::vector(FlightScheduleManager::ScheduleShiftCount, aircraftId);
}

inline bool PlayUntilPhase(TestGame& game, FlightShiftPhase phase)
{
    return game.PlayUntil([&] { return TheSchedule().CurrentShiftRunner()->CurrPhase() == phase; }, 70);
}

} // namespace Airport
