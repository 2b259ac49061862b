#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// The revenues are in percent, OfflineMaxTime in hours, OrderStorage in resources.
NAMED_ENUM(EmployeeBuffType, int, None = 1, SimRevenue, OfflineMaxTime, OrderRevenue, OrderStorage, RankDoublePoint);

} // namespace cfg
