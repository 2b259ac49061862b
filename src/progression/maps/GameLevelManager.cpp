#include "progression/maps/GameLevelManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void GameLevelManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GameLevelRecord = from.GameLevelRecord;
}

} // namespace AppLogic
