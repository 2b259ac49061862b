#include "liveops/signin/NoviceThreeDaySignInManager.h"

#include "records/GameRecord.h"

namespace AppLogic {

void NoviceThreeDaySignInManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.NoviceThreeDaySignInRecord = from.NoviceThreeDaySignInRecord;
}

} // namespace AppLogic
