#pragma once

#include "app/Prelude.h"
#include "platform/core/Math.h"

namespace AppLogic {

/// Lets cash leap up from that place on the map.
void ShowSpendMoney(const Vec3& position);

} // namespace AppLogic
