/*
 * Copies the gacha parts straight from one record to another, without touching the state that the
 * managers hold.
 */
#include "gacha/GachaManager.h"
#include "gacha/GachaManagerV2.h"
#include "records/GameRecord.h"

namespace AppLogic {

void GachaManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GachaSystemRecord = from.GachaSystemRecord;
}

void GachaManagerV2::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GachaSystemRecordV2 = from.GachaSystemRecordV2;
}

} // namespace AppLogic
