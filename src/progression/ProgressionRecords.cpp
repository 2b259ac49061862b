#include "progression/ChapterTaskManager.h"
#include "progression/GameLevelManager.h"
#include "progression/TutorialManager.h"
#include "records/GameRecord.h"

namespace AppLogic {

void TutorialManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.TutorialRecord = from.TutorialRecord;
}

void ChapterTaskManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.ChapterTaskSystemRecord = from.ChapterTaskSystemRecord;
}

void GameLevelManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GameLevelRecord = from.GameLevelRecord;
}

} // namespace AppLogic
