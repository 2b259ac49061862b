/*
 * Declares the call that adds the rendering types to the registry.
 */
#pragma once

namespace Platform {
class Types;
}

namespace Vornet {

void RegisterRenderingTypes(Platform::Types& types);

} // namespace Vornet
