#pragma once

#include "app/Prelude.h"
#include "config/enums/ZoneEnums.h"

#include <string>

namespace Platform {
class Sprite;
}

namespace AppLogic {

/// A figure as the player reads it.
struct PropertyDisplayData {
    std::string PropertyName;
    Sprite* PropertyIcon = nullptr;
    std::string PropertyCurrentValueStr;
};

enum class NextLevelChange : int16_t { None, Better, Worse };

/// A figure of one zone or facility alone.
struct SelfPropertyDisplayData : PropertyDisplayData {
    NextLevelChange NextLvDiffType = NextLevelChange::None;
    std::string PropertyNextLvDiffStr; // with its sign
    bool IsSpecialDisplay = false; // the text below stands in place of figure and difference
    std::string SpecialDisplayStr;
};

/// A figure of a zone and its facilities together.
struct EntireZonePropertyDisplayData : PropertyDisplayData {
    DevZoneUiPropertyType PropertyType{};
};

} // namespace AppLogic
