#pragma once

#include "app/RestingRecorder.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace AppLogic {

/// The current shift has changed its phase.
struct ShowActionBroadcastChangeEvent { };

/// A flight's cash has been credited.
struct AircraftActionEarningEventData {
    int AircraftId = 0;
    int TerminalId = 0;
    int PassengerNumber = 0;
    int FinalCash = 0;
};

/// A terminal is ready for the passengers of its next flight.
struct BoardingPrepareEventData { };

/// The aircraft that a terminal serves in the current shift.
struct TerminalFlight {
    int DepartureHour = 0;
    std::string AircraftNameIdt;
    int TicketPrice = 0;
    int PassengerCapacity = 0;
};

/// What the top bar's banner says of one built terminal.
struct TerminalBroadcast {
    int TerminalNumber = 0;
    std::string AircraftNameIdt; // empty: it stands idle
    bool IsQueueingToLeave = false;
};

struct FlightIncomeEstimate {
    int64_t Total = 0;
    int64_t WithoutDoubleIncome = 0;
};

/// The hourly flights of each terminal. At rest: no flight.
class FlightScheduleManager final : public RestingRecorder {
public:
    static constexpr int ScheduleShiftCount = 24;

    void Init() { }
    void Tick() { }
    void EnterSimLevel() { }
    void LeaveSimLevel() { }
    void TryTriggerNoFlightUIHint() { }

    /// One simulated day of flights at full capacity.
    FlightIncomeEstimate EvaluateFinalAircraftIncomeEstimated() const { return {}; }
    std::vector<TerminalBroadcast> BroadcastsOfCurrentShift() const { return {}; }
    int GetAllScheduledAircraftPassengerCapacity() const { return 0; }
    /// Fills in the aircraft of each shift, and leaves the shifts without one as they are.
    void SyncSingleTerminalScheduleArchive(int /*mapId*/, int /*terminalId*/, std::vector<int>&) const { }
    std::optional<TerminalFlight> GetTerminalCurrentFlight(int /*terminalId*/) const { return std::nullopt; }
    int GetBoardingPassengerNumber(int /*terminalId*/) const { return 0; }
    std::optional<int> GetTerminalCurrentActionCapacity(int /*terminalId*/) const { return std::nullopt; }
    int GetTerminalCurrentActionIncome(int /*terminalId*/, bool /*isEstimate*/) const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
