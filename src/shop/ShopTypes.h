/*
 * Declares the one call that adds the shop's types to a registry.
 */
#pragma once

namespace Platform {
class Types;
}

namespace AppLogic {

void RegisterShopTypes(Platform::Types& types);

} // namespace AppLogic
