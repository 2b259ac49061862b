#include "app/GameTypes.h"

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/lostfound/LostFoundBubble.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundMainPageTip.h"
#include "liveops/lostfound/LostFoundPage.h"
#include "liveops/lostfound/LostFoundPerformanceController.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/BoxShape.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/rewards/RewardCell.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

void RegisterLostFoundTypes(Types& types)
{
    types.Add<LostFoundConfig, LostFoundPerformanceController, LostFoundActor, LostFoundItemActor>();
    types.Add<LostFoundBubble, LostFoundPage, LostFoundMainPageTip>();
}

} // namespace AppLogic
