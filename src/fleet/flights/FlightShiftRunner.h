#pragma once

#include "app/Prelude.h"
#include "platform/core/Enums.h"

#include <array>
#include <cstdint>

namespace AppLogic {

class FlightScheduleManager;

NAMED_ENUM(FlightShiftPhase, int, HangUp, FlightLanding, PassengerLeaving, PassengerToQueue, PassengerBoarding,
    FlightQueueToLeave, FlightLeaving, Closed);

/// Takes the flights of one hour through their phases. Times are those of the map's clock, which never wraps.
class FlightShiftRunner {
public:
    /// `hour` counts from the clock's start. What lies before `now` is not made up for.
    FlightShiftRunner(int64_t hour, double now, FlightScheduleManager& scheduleController);

    int64_t Hour() const { return _hour; }
    int ShiftIndex() const;
    FlightShiftPhase CurrPhase() const { return _currPhase; }
    bool IsShiftFinished() const { return _currPhase >= FlightShiftPhase::FlightLeaving; }
    float Progress(double now) const; // of the hour from the passengers' leaving on
    FlightShiftPhase GetInWhichPhase(double time) const;

    void UpdatePhase(double now);
    void SwitchPhase(FlightShiftPhase toPhase); // phases in between are passed over

private:
    double StartOf(FlightShiftPhase phase) const { return _phaseStartTimes[static_cast<size_t>(phase) - 1]; }
    bool IsCurrent() const;
    void TryApplyEarning(double now);
    void TryBroadcastChangeEvent() const;
    void TryPlayBoardingSound(double now);

    FlightScheduleManager* _scheduleController;
    int64_t _hour;
    std::array<double, 7> _phaseStartTimes{}; // from the landing to the close
    double _earningApplyStartTime = 0;
    double _boardingSoundTime = 0;
    FlightShiftPhase _currPhase{};
    bool _isEarningApplied = false;
    bool _hasPlayedBoardingSound = false;
};

} // namespace AppLogic
