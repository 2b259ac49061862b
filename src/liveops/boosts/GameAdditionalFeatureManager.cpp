#include "liveops/boosts/GameAdditionalFeatureManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void GameAdditionalFeatureManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GameAdditionalFeatureSystemRecord = from.GameAdditionalFeatureSystemRecord;
    to.GameAdditionalFeatureSystemRecordObsolete = from.GameAdditionalFeatureSystemRecordObsolete;
}

} // namespace AppLogic
