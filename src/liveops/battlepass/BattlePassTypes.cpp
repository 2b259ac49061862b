#include "app/GameTypes.h"

#include "liveops/battlepass/BattlePassEntry.h"
#include "liveops/battlepass/BattlePassPage.h"
#include "liveops/battlepass/BattlePassPopPages.h"
#include "liveops/battlepass/BattlePassRewardArea.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterBattlePassTypes(Types& types)
{
    types.Add<BattlePassEntry, BattlePassStar>();
    types.Add<BattlePassPage, BattlePassRewardArea, BattlePassRewardBtn>();
    types.Add<BattlePassPopPage, BattlePassLevelUpPopPage, BattlePassPurchasePopPage>();
}

} // namespace AppLogic
