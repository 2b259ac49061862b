#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// The guides on offer. At rest there is none.
struct TutorialConfig final : GameConfig<TutorialConfig> { };

} // namespace AppLogic
