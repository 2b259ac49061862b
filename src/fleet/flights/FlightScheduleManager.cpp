#include "fleet/flights/FlightScheduleManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void FlightScheduleManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.FlightScheduleSystemRecord = from.FlightScheduleSystemRecord;
}

} // namespace AppLogic
