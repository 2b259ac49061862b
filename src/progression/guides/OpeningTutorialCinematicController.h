#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// Marks the object of a map that holds its opening cinematic. A map need not have one.
class OpeningTutorialCinematicController final : public Component { };

} // namespace AppLogic
