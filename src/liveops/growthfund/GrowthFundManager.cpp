#include "liveops/growthfund/GrowthFundManager.h"

#include "config/TableManager.h"
#include "config/rows/GrowthFund.h"
#include "records/GameRecord.h"

namespace AppLogic {

int GrowthFundManager::SystemUnlockGlobalLevel() const
{
    return TableManager::Tables().TbGrowthFundSystemConfig->UnlockGlobalLevel;
}

void GrowthFundManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GrowthFundSystemRecord = from.GrowthFundSystemRecord;
}

} // namespace AppLogic
