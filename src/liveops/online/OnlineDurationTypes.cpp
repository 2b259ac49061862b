/*
 * Registers the online rewards page and its two cell types with the type registry.
 */
#include "app/GameTypes.h"

#include "liveops/online/OnlineDurationPage.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterOnlineDurationTypes(Types& types)
{
    types.Add<OnlineDurationPage, OnlineDurationFreeRewardCell, OnlineDurationAdReward>();
}

} // namespace AppLogic
