#include "progression/quests/ChapterTaskManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void ChapterTaskManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.ChapterTaskSystemRecord = from.ChapterTaskSystemRecord;
}

} // namespace AppLogic
