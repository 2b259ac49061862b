#include "app/GameTypes.h"

#include "liveops/battlepass/BattlePassEntry.h"
#include "liveops/battlepass/BattlePassPage.h"
#include "liveops/battlepass/BattlePassPopPages.h"
#include "liveops/battlepass/BattlePassRewardArea.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/UiParticles.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void RegisterBattlePassTypes(Types& types)
{
    types.Add<BattlePassEntry, BattlePassStar>();
    types.Add<BattlePassPage, BattlePassRewardArea, BattlePassRewardBtn>();
    types.Add<BattlePassPopPage, BattlePassLevelUpPopPage, BattlePassPurchasePopPage>();
}

} // namespace AppLogic
