/*
 * Registers the lost and found classes with the type registry in one call, the config and scene
 * components first and then the bubble, page and tip.
 */
#include "app/GameTypes.h"

#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/lostfound/LostFoundBubble.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundMainPageTip.h"
#include "liveops/lostfound/LostFoundPage.h"
#include "liveops/lostfound/LostFoundPerformanceController.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterLostFoundTypes(Types& types)
{
    types.Add<LostFoundConfig, LostFoundPerformanceController, LostFoundActor, LostFoundItemActor>();
    types.Add<LostFoundBubble, LostFoundPage, LostFoundMainPageTip>();
}

} // namespace AppLogic
