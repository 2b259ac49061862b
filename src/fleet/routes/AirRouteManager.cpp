#include "fleet/routes/AirRouteManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void AirRouteManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.AirRouteSystemRecord = from.AirRouteSystemRecord;
}

} // namespace AppLogic
