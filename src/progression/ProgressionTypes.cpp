#include "app/GameTypes.h"

#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/pictures/Picture.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialEmojiBubble.h"

namespace AppLogic {

void RegisterProgressionTypes(Types& types)
{
    types.Add<TutorialConfig, TutorialEmojiBubble>();
}

} // namespace AppLogic
