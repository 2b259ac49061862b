#pragma once

#include "app/Prelude.h"
#include "config/rows/Conditions.h"

#include <span>

namespace AppLogic {

class SimObjectModel;
struct CrowdSpawnerUnlockCondition;

/// Evaluates unlock conditions. `target` is the zone or facility that they belong to, if any.
class ConditionUtility {
public:
    static bool Check(const ConditionBase& condition, const SimObjectModel* target = nullptr);
    /// True when all hold. Every one that doesn't is appended to `outFailedList`.
    static bool Check(std::span<const OneOf<ConditionBase>> conditions, const SimObjectModel* target = nullptr,
        std::vector<const ConditionBase*>* outFailedList = nullptr);
    static bool Check(const std::vector<CrowdSpawnerUnlockCondition>& conditions);
};

} // namespace AppLogic
