/*
 * Copies, for each of three fleet managers, only that manager's own part of one game record into
 * another, leaving the rest of the target as it was.
 */
#include "fleet/AirRouteManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/FlightScheduleManager.h"
#include "records/GameRecord.h"

namespace AppLogic {

void AircraftManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.AircraftSystemRecord = from.AircraftSystemRecord;
}

void AirRouteManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.AirRouteSystemRecord = from.AirRouteSystemRecord;
}

void FlightScheduleManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.FlightScheduleSystemRecord = from.FlightScheduleSystemRecord;
}

} // namespace AppLogic
