#include "app/GameTypes.h"

#include "liveops/turntable/TurntableWheelBubble.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void RegisterTurntableTypes(Types& types)
{
    types.Add<TurntableWheelBubble>();
}

} // namespace AppLogic
