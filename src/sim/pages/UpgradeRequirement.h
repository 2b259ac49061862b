#pragma once

#include "app/Prelude.h"

#include <functional>
#include <optional>
#include <string>

namespace AppLogic {

class SimObjectModel;

/// What stands between a zone or facility and its next level, and the way to the remedy.
struct UpgradeRequirement {
    std::string Tip; // reads on from "Needs "
    std::function<void()> GoToRemedy;
};

/// The first zone that it waits for, else the first unlock condition that fails, else missing power. None also for a
/// condition that nothing explains.
std::optional<UpgradeRequirement> FindUnlockOrPowerRequirement(SimObjectModel& model);

/// The first currency that is short. Throws for one that upgrades mustn't cost.
std::optional<UpgradeRequirement> FindCostRequirement(const SimObjectModel& model);

} // namespace AppLogic
