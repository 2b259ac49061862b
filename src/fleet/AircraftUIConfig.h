#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// How the fleet is shown. At rest it has nothing to say.
struct AircraftUIConfig final : GameConfig<AircraftUIConfig> { };

} // namespace AppLogic
