#pragma once

#include "platform/core/Enums.h"

namespace Vornet {

/// A part of a character that can have a colour of its own, in place of its model's. In a mesh, the index of each
/// vertex's second bone, which has no weight there, names its part.
NAMED_ENUM(ColouredPart, int, None, Skin, Hair, Shirt);

} // namespace Vornet
