#pragma once

#include "app/Prelude.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

/// How the scripted player looks after its aircraft. The taps begin on the main page, and leave their page open.
class FleetHands {
public:
    /// Every aircraft flies from the first terminal, but for a few that move on to each later one.
    static bool HasFlightToPlan();
    static Task<> PlanFlights();

    /// It buys a rank for an aircraft that is at its caps, and otherwise the cheapest level of any equipment.
    static bool HasImprovementToBuy();
    static Task<> BuyImprovements();
};

} // namespace AppLogic
