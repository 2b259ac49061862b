#pragma once

#include "platform/core/Enums.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"
#include "platform/core/Ref.h"

namespace Vornet {
}
namespace cfg {
}

/// The game speaks the words of the rooms below it without their prefixes.
namespace AppLogic {
using namespace Platform;
using namespace Vornet;
using namespace cfg;
} // namespace AppLogic
