#include "liveops/turntable/TurntableManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void TurntableManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.TurntableRecord = from.TurntableRecord;
}

} // namespace AppLogic
