#include "app/GameTypes.h"

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "liveops/turntable/TurntablePage.h"
#include "liveops/turntable/TurntableWheel.h"
#include "liveops/turntable/TurntableWheelBubble.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void RegisterTurntableTypes(Types& types)
{
    types.Add<TurntableWheel, TurntableWheelBubble>();
    types.Add<TurntablePage, TurntableWheelReward, TurntableProcessRewardCell, TurntableTipPanel>();
}

} // namespace AppLogic
