/*
 * Numbers the four aircraft qualities from 100 to 400 in hundreds.
 */
#pragma once

#include "platform/core/Enums.h"

namespace cfg {

NAMED_ENUM(AircraftQualityType, int, Normal = 100, Rare = 200, Epic = 300, Legend = 400);

} // namespace cfg
