#pragma once

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterSimTypes(Platform::Types& types);
void RegisterSimPageTypes(Platform::Types& types); // with the map camera

} // namespace AppLogic
