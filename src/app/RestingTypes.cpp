#include "app/GameTypes.h"

#include "fleet/AircraftUIConfig.h"
#include "gacha/GachaConfig.h"
#include "gacha/RTRecordingManager.h"
#include "liveops/GameAdditionalFeatureConfig.h"
#include "liveops/LostFoundConfig.h"
#include "orders/DoubleIncomeConfig.h"
#include "orders/OrderConfig.h"
#include "platform/content/Types.h"
#include "progression/TutorialConfig.h"
#include "sim/SimInteractablePropConfig.h"

namespace AppLogic {

// What the features at rest have; a feature that comes to life takes its own into a list of its room.
void RegisterRestingTypes(Types& types)
{
    types.Add<AircraftUIConfig, OrderConfig, DoubleIncomeConfig, TutorialConfig, GachaConfig, RTRecordingManager,
        GameAdditionalFeatureConfig, LostFoundConfig, SimInteractablePropConfig>();
}

} // namespace AppLogic
