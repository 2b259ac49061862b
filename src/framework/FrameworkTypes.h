/*
 * Declares the framework's type registration; a forward declaration suffices for the reference.
 */
#pragma once

namespace Platform {
class Types;
}

namespace Vornet {

void RegisterFrameworkTypes(Platform::Types& types);

} // namespace Vornet
