#pragma once

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterUITypes(Platform::Types& types);

} // namespace AppLogic
