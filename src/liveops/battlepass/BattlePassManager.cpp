#include "liveops/battlepass/BattlePassManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void BattlePassManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.BattlePassSystemRecord = from.BattlePassSystemRecord;
}

} // namespace AppLogic
