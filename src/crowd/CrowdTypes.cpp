#include "crowd/CrowdTypes.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/MinorActor.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/CrowdFlowNode_DevZone.h"
#include "crowd/graph/CrowdFlowNode_EntranceRange.h"
#include "crowd/graph/FacilityNodes.h"
#include "crowd/graph/JunctionNodes.h"
#include "crowd/graph/WaitingNodes.h"
#include "crowd/luggage/CheckInCounterFacility.h"
#include "crowd/luggage/LuggageClaimArea.h"
#include "crowd/luggage/LuggagePathController.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/EntranceRange.h"
#include "crowd/places/InteractionPoint.h"
#include "crowd/places/SimArea.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterCrowdTypes(Types& types)
{
    types.Add<CrowdActor, Luggage, MinorActor>();
    types.Add<CrowdRoute, EntranceRange, InteractionPoint, SimArea>();
    types.Add<CheckInCounterFacility, LuggageClaimArea, LuggageClaimPoint, LuggagePathController>();
    types.Add<CrowdSpawner, CrowdSpawnerEffect_IntervalSpawn, CrowdSpawnerEffect_Vehicle>();
    types.Add<RoadNetwork, RoadNetworkAgent, Vehicle, VehicleSpawnLocation, Waypoint>();

    types.Add<CrowdFlowGraph>();
    types.Add<CrowdFlowNode_Transit, CrowdFlowNode_EntranceRange, CrowdFlowNode_GoTo, CrowdFlowNode_ExitSimScene,
        CrowdFlowNode_InteractionPointQueue>();
    types.Add<CrowdFlowNode_Facility, CrowdFlowNode_FacilityGroup, CrowdFlowNode_DevZone>();
    types.Add<CrowdFlowNode_CrowdGatherDevZone, CrowdFlowNode_CrowdGatherFaclityGroup>();
    types.Add<CrowdEmojiBubble, CrowdInteractionBubble, SimActorLinesBubble>();
}

} // namespace AppLogic
