#include "app/GameTypes.h"

#include "liveops/battlepass/BattlePassEntry.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void RegisterBattlePassTypes(Types& types)
{
    types.Add<BattlePassEntry, BattlePassStar>();
}

} // namespace AppLogic
