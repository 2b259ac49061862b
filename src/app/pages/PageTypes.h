/*
 * Declares the registration call, naming Types without including its header.
 */
#pragma once

#include "app/Prelude.h"

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterAppPageTypes(Types& types);

} // namespace AppLogic
