#include "progression/guides/TutorialManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void TutorialManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.TutorialRecord = from.TutorialRecord;
}

} // namespace AppLogic
