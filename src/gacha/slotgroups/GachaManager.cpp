#include "gacha/slotgroups/GachaManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void GachaManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GachaSystemRecord = from.GachaSystemRecord;
}

} // namespace AppLogic
