/*
 * Reads the unlock level from the config table at each call and keeps no copy.
 */
#include "liveops/GrowthFundManager.h"

#include "config/TableManager.h"
#include "config/rows/GrowthFund.h"

namespace AppLogic {

int GrowthFundManager::SystemUnlockGlobalLevel() const
{
    return TableManager::Tables().TbGrowthFundSystemConfig->UnlockGlobalLevel;
}

} // namespace AppLogic
