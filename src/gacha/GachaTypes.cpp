/*
 * Adds the gacha's config, scene components and interface types to the registry that the caller
 * passes in.
 */
#include "app/GameTypes.h"

#include "gacha/GachaConfig.h"
#include "gacha/scene/GachaCinematicController.h"
#include "gacha/scene/GachaCinematicControllerV2.h"
#include "gacha/scene/RTRecordingManager.h"
#include "gacha/ui/GachaPage.h"
#include "gacha/ui/GachaPageV2.h"
#include "gacha/ui/GachaResultPageV2.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterGachaTypes(Types& types)
{
    types.Add<GachaConfig, GachaAircraftActor, GachaPriceButton, RTRecordingManager, RTRecordingGroupGachaBox>();
    // The types of both versions are registered whatever the config selects, because the config is
    // itself among the types registered here.
    types.Add<GachaCinematicControllerV2, GachaSlotControllerV2, GachaPageV2, GachaItemV2, AdEventBtnGachaPageAdDrawV2,
        GachaPopTipsPage, GachaResultPageV2, AircraftGachaCellPrefab>();
    types.Add<GachaCinematicController, GachaBoxController, GachaSlotController, GachaPage, GachaPagePoolSwitchCell,
        AdEventBtnGachaPageAdDraw>();
}

} // namespace AppLogic
