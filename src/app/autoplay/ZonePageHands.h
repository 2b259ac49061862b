#pragma once

#include "app/Prelude.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

class SimObjectModel;

/// The taps with which a player buys a level, for a scripted one. They begin on the main page or on a zone's page.
/// Each waits a few seconds for its button to come within reach, and gives false when it doesn't.
class ZonePageHands {
public:
    /// Opens its zone, chooses it and presses the big button; the page stays open.
    /// True when it has gained the level, or the work on it has begun. Nothing is pressed that would be refused.
    static Task<bool> BuyLevel(Ref<SimObjectModel> model);

    /// By a tap on the map, or with the arrows when the page of another zone is open.
    static Task<bool> OpenZone(int devZoneId);
    /// The zone's own cell, or that of a facility. A zone that doesn't work has no cells, and is chosen already.
    static Task<bool> ChooseCell(int id);
    /// "Upgrade" or "Build".
    static Task<bool> PressBuy();
    /// True also when no zone's page was open.
    static Task<bool> ClosePage();
};

} // namespace AppLogic
