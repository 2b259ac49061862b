#include "gacha/boxes/GachaManagerV2.h"

#include "records/GameRecord.h"

namespace AppLogic {

void GachaManagerV2::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GachaSystemRecordV2 = from.GachaSystemRecordV2;
}

} // namespace AppLogic
