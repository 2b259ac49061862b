#include "app/GameTypes.h"

#include "fleet/AircraftUIConfig.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterFleetTypes(Types& types)
{
    types.Add<AircraftUIConfig>();
}

} // namespace AppLogic
