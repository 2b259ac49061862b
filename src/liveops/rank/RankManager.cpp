#include "liveops/rank/RankManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void RankManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.RankRecord = from.RankRecord;
}

} // namespace AppLogic
