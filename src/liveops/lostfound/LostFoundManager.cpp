#include "liveops/lostfound/LostFoundManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void LostFoundManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.LostFoundRecord = from.LostFoundRecord;
}

} // namespace AppLogic
