#pragma once

#include "app/Prelude.h"

namespace Platform {
class Types;
}

namespace AppLogic {

/// Registers every class that content can name, room by room.
void RegisterGameTypes(Platform::Types& types);

void RegisterAppTypes(Platform::Types& types);
void RegisterRestingTypes(Platform::Types& types);

} // namespace AppLogic
