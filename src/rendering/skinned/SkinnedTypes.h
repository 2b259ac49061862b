/*
 * Declares the one call that registers the skinned-character types.
 */
#pragma once

namespace Platform {
class Types;
}

namespace Vornet {

void RegisterSkinnedTypes(Platform::Types& types);

} // namespace Vornet
