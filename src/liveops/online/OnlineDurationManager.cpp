#include "liveops/online/OnlineDurationManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void OnlineDurationManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.OnlineDurationRecord = from.OnlineDurationRecord;
}

} // namespace AppLogic
