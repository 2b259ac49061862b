#include "app/GameTypes.h"

#include "fleet/flights/TerminalNumberDisplay.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void RegisterFlightTypes(Types& types)
{
    types.Add<TerminalNumberDisplay>();
}

} // namespace AppLogic
