/*
 * Adds the wheel's map components and its page components to Types, so that they are registered
 * together by one call.
 */
#include "app/GameTypes.h"

#include "liveops/turntable/TurntablePage.h"
#include "liveops/turntable/TurntableWheel.h"
#include "liveops/turntable/TurntableWheelBubble.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterTurntableTypes(Types& types)
{
    types.Add<TurntableWheel, TurntableWheelBubble>();
    types.Add<TurntablePage, TurntableWheelReward, TurntableProcessRewardCell, TurntableTipPanel>();
}

} // namespace AppLogic
