#include "liveops/signin/SevenDaySignInManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void SevenDaySignInManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.SevenDaySignInRecord = from.SevenDaySignInRecord;
}

} // namespace AppLogic
