#include "fleet/flights/FlightShiftRunner.h"

#include "fleet/flights/FlightScheduleManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float BoardingSoundDelay = 7; // real seconds into the taxi phase
constexpr double ShiftDuration = FlightScheduleManager::ShiftDuration;

} // namespace

FlightShiftRunner::FlightShiftRunner(int64_t hour, double now, FlightScheduleManager& scheduleController)
    : _scheduleController(&scheduleController), _hour(hour)
{
    const FlightScheduleConfig& config = SimConfig::Instance().FlightScheduleConfig;
    const double scale = SimManager::Instance().TargetLevelConfig().StandardSimTimeScale();
    const auto at = [&](float realSeconds) {
        return static_cast<double>(hour) * ShiftDuration + static_cast<double>(realSeconds) * scale;
    };

    _phaseStartTimes = {at(config.AircraftLandingStartTime), at(config.PassengerLeaveStartTime),
        at(config.PassengerToQueueStartTime), at(config.PassengerBoardingStartTime),
        at(config.AircraftToQueueStartTime), at(config.AircraftTakeOffStartTime), at(config.AircraftTakeOffEndTime)};
    _earningApplyStartTime = at(config.EarningApplyStartTime);
    _boardingSoundTime = at(config.AircraftToQueueStartTime + BoardingSoundDelay);
    _currPhase = GetInWhichPhase(now);
    _isEarningApplied = now >= _earningApplyStartTime;
}

int FlightShiftRunner::ShiftIndex() const
{
    constexpr int count = FlightScheduleManager::ScheduleShiftCount;
    return static_cast<int>((_hour % count + count) % count);
}

float FlightShiftRunner::Progress(double now) const
{
    return static_cast<float>(
        std::clamp((now - StartOf(FlightShiftPhase::PassengerLeaving)) / ShiftDuration, 0.0, 1.0));
}

FlightShiftPhase FlightShiftRunner::GetInWhichPhase(double time) const
{
    return static_cast<FlightShiftPhase>(std::ranges::upper_bound(_phaseStartTimes, time) - _phaseStartTimes.begin());
}

void FlightShiftRunner::UpdatePhase(double now)
{
    const FlightShiftPhase phase = GetInWhichPhase(now);
    if (phase == FlightShiftPhase::Closed)
        TryApplyEarning(now); // closing forgets the flights
    SwitchPhase(phase);
    TryApplyEarning(now);
    TryPlayBoardingSound(now);
}

void FlightShiftRunner::SwitchPhase(FlightShiftPhase toPhase)
{
    if (toPhase <= _currPhase)
        return;
    _currPhase = toPhase;

    FlightScheduleManager& schedule = *_scheduleController;
    const int shift = ShiftIndex();
    switch (toPhase) {
    case FlightShiftPhase::HangUp:
        break;
    case FlightShiftPhase::FlightLanding:
        schedule.OnFlightLandingStart(shift);
        break;
    case FlightShiftPhase::PassengerLeaving:
        schedule.OnPassengerLeavingStart(shift);
        TryBroadcastChangeEvent();
        break;
    case FlightShiftPhase::PassengerToQueue:
        schedule.OnPassengerToQueueStart(shift);
        break;
    case FlightShiftPhase::PassengerBoarding:
        schedule.OnPassengerBoardingStart(shift);
        break;
    case FlightShiftPhase::FlightQueueToLeave:
        schedule.OnAircraftQueueToLeaveStart(shift);
        TryBroadcastChangeEvent();
        break;
    case FlightShiftPhase::FlightLeaving:
        schedule.OnAircraftLeavingStart(shift);
        if (schedule.IsAnyAircraftExistInShiftIndex(shift))
            AudioManager::PlaySound(AudioClipName::AircraftLanding);
        break;
    case FlightShiftPhase::Closed:
        schedule.OnAircraftActionLifeCycleEnd(shift);
        break;
    }
}

bool FlightShiftRunner::IsCurrent() const
{
    return _scheduleController->CurrentShiftRunner() == this;
}

void FlightShiftRunner::TryApplyEarning(double now)
{
    if (_isEarningApplied || now < _earningApplyStartTime)
        return;
    _isEarningApplied = true;
    _scheduleController->OnEarningApply(ShiftIndex());
}

void FlightShiftRunner::TryBroadcastChangeEvent() const
{
    if (IsCurrent())
        MessageSystem::Send(ShowActionBroadcastChangeEvent{});
}

void FlightShiftRunner::TryPlayBoardingSound(double now)
{
    if (_hasPlayedBoardingSound || !IsCurrent() || now < _boardingSoundTime)
        return;
    _hasPlayedBoardingSound = true;
    if (_scheduleController->IsAnyAircraftExist())
        AudioManager::PlaySound(AudioClipName::AircraftBoarding);
}

} // namespace AppLogic
