#pragma once

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterSimTypes(Platform::Types& types);

} // namespace AppLogic
