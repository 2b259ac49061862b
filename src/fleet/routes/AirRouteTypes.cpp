/*
 * Hands the route pages, their cells and the smaller parts inside those cells to the given Types,
 * whose Add takes several types in one call.
 */
#include "app/GameTypes.h"

#include "fleet/routes/AirRouteLocationPages.h"
#include "fleet/routes/AirRoutePage.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterAirRouteTypes(Types& types)
{
    types.Add<AirRouteLocationLevelUnit, AirRouteLocationFace, AirRouteExpBar>();
    types.Add<AirRoutePage, AirRouteSlotInfoCell, AirRouteSlotLockCell>();
    types.Add<AirRouteSchedulePreviewNode, AirRouteScheduleSlotCell>();
    types.Add<AirRouteLocationListPage, AirRouteLocationCell, AirRouteRegionLockDisplay>();
    types.Add<AirRouteLocationInfoPage, AirRouteLocationLevelUpPage>();
}

} // namespace AppLogic
