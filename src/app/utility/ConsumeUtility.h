#pragma once

#include "app/Prelude.h"
#include "config/rows/Buffs.h"

#include <span>

namespace AppLogic {

/// A running cost of the next level that the map can't carry, with that of the present level (may be none).
struct FailedConsume {
    const ConsumeInfo* Old = nullptr;
    const ConsumeInfo* New = nullptr;
};

class ConsumeUtility {
public:
    /// What the next level uses beyond the present one, plus `extraPower`, must fit in the map's spare power.
    static bool Check(std::span<const OneOf<ConsumeInfo>> oldConsumeInfos,
        std::span<const OneOf<ConsumeInfo>> newConsumeInfos, std::vector<FailedConsume>* outFailedList = nullptr,
        int extraPower = 0);
};

} // namespace AppLogic
