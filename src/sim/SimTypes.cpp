#include "sim/SimTypes.h"

#include "crowd/graph/CrowdFlowGraph.h"
#include "platform/content/Types.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Template.h"
#include "platform/ui/pictures/Sprite.h"
#include "sim/OfflineEarningsConfig.h"
#include "sim/SimConfig.h"
#include "sim/scene/DayNightManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/ArtControls.h"
#include "sim/zones/Facility.h"
#include "sim/zones/PowerZone.h"

namespace AppLogic {

void RegisterSimTypes(Types& types)
{
    types.Add<SimConfig, OfflineEarningsConfig>();
    types.Add<DevZone, PowerZone, AirportTerminalZone, Facility>();
    types.Add<ArtControlUpgradable, ArtControlDevZoneState, ArtControlUpgradeParticle, ArtControlReachMaxLvParticle,
        GamePlayControlEnableWhenBuilt>();
    types.Add<DayNightManager, NightLightController>();
}

} // namespace AppLogic
