#include "app/GameTypes.h"

#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/AirportTerminalPathGroup.h"
#include "fleet/flights/ArrivalsAreaCinematicController.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "fleet/flights/TerminalNumberDisplay.h"
#include "platform/content/Types.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/BoardingGateFacility.h"

namespace AppLogic {

void RegisterFlightTypes(Types& types)
{
    types.Add<AircraftActor, AircraftActorPropeller, AircraftDoorAnimation, AircraftCinematicConfig>();
    types.Add<AirportTerminalZone, AirportTerminalPathGroup, AirportTakeoffRunway, BoardingLadderActor>();
    types.Add<BoardingGateFacility, BoardingGateAnimController>();
    types.Add<ArrivalsAreaCinematicController, TerminalNumberDisplay>();
}

} // namespace AppLogic
