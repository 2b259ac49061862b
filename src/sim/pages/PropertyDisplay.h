#pragma once

#include "config/enums/ZoneEnums.h"
#include "sim/pages/Widgets.h"

#include <string>

namespace AppLogic {

class DevZoneModel;
class SimObjectModel;

enum class NextLevelChange { None, Better, Worse };

/// A figure as the player reads it.
struct PropertyDisplayData {
    std::string Name;
    Sprite* Icon = nullptr;
    std::string Value;
    NextLevelChange Change = NextLevelChange::None;
    std::string Difference; // to the next level, with its sign
};

/// One figure of a zone or facility alone, with what its next level would change.
PropertyDisplayData GetSelfPropertyDisplayData(const SimObjectModel& model, SimObjectUiPropertyType type);

/// One figure of a zone and its facilities together. Service times have no such total, and throw.
PropertyDisplayData GetEntireZonePropertyDisplayData(const DevZoneModel& zone, DevZoneUiPropertyType propertyType);

} // namespace AppLogic
