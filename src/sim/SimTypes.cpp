/*
 * Adds the sim's configs, zones, facilities, art controls, lights, bubbles, litter and scene audio
 * to the given Types, in a single pass without any state of its own.
 */
#include "sim/SimTypes.h"

#include "crowd/graph/CrowdFlowGraph.h"
#include "platform/content/Types.h"
#include "platform/graphics/Material.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimConfig.h"
#include "sim/litter/SimInteractablePropConfig.h"
#include "sim/litter/SimInteractablePropContent.h"
#include "sim/litter/TrashBubble.h"
#include "sim/litter/TrashObject.h"
#include "sim/scene/DayNightManager.h"
#include "sim/sounds/AudioPlayInScene.h"
#include "sim/zones/AnimatedFacilities.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/DevZoneBubble.h"
#include "sim/zones/Facility.h"
#include "sim/zones/PowerZone.h"

namespace AppLogic {

// Page types and the map camera are left to RegisterSimPageTypes. Types are named as template
// arguments, so renaming or removing one stops the build here until its entry is changed too.
void RegisterSimTypes(Types& types)
{
    types.Add<SimConfig, OfflineEarningsConfig>();
    types.Add<DevZone, PowerZone, Facility>();
    types.Add<ArtControlUpgradable, ArtControlDevZoneState, ArtControlUpgradeParticle, ArtControlReachMaxLvParticle,
        GamePlayControlEnableWhenBuilt>();
    // The special facilities are added besides the plain Facility above, each under its own class.
    types.Add<CompartmentFacility, NursingRoomFacility, SmokingRoomFacility, DanceMachineFacility,
        BasketballMachineFacility>();
    // Four controllers for five facilities: the basketball machine has none in this list.
    types.Add<CompartmentAnimController, NursingRoomAnimController, SmokingRoomAnimController,
        DanceMachineAnimController>();
    types.Add<DayNightManager, NightLightController, RoomLamplight>();
    types.Add<DevZoneUpgradeTime, DevZoneUnlockProcess, DevZoneNameCanvas>();
    types.Add<SimInteractablePropConfig, SimInteractablePropContent, TrashObject, TrashBubble>();
    types.Add<AudioPlayInScene>();
}

} // namespace AppLogic
