#pragma once

#include <memory>
#include <span>

namespace AppLogic {

class AircraftAction;

/// The flights of a shift, lent for the length of a call.
using AircraftActions = std::span<const std::unique_ptr<AircraftAction>>;

/// The current shift has changed its phase.
struct ShowActionBroadcastChangeEvent { };

/// The schedule has been committed.
struct FlightScheduleChangeEvent { };

/// A flight's cash has been credited.
struct AircraftActionEarningEventData {
    int AircraftId = 0;
    int TerminalId = 0;
    int PassengerNumber = 0;
    int FinalCash = 0;
};

/// Aircraft are coming in: seconds later they touch down.
struct LandingStartEvent { };

/// The passengers of a shift have been called to their terminals.
struct BoardingPrepareEventData {
    int ShiftIndex = 0;
    AircraftActions RunningActions;
};

struct BoardingStartEventData {
    int ShiftIndex = 0;
    AircraftActions RunningActions;
};

} // namespace AppLogic
