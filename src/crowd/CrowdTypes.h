#pragma once

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterCrowdTypes(Platform::Types& types);

} // namespace AppLogic
