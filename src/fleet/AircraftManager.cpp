#include "fleet/AircraftManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void AircraftManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.AircraftSystemRecord = from.AircraftSystemRecord;
}

} // namespace AppLogic
