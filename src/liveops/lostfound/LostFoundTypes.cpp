#include "app/GameTypes.h"

#include "liveops/lostfound/LostFoundBubble.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void RegisterLostFoundTypes(Types& types)
{
    types.Add<LostFoundConfig, LostFoundBubble>();
}

} // namespace AppLogic
