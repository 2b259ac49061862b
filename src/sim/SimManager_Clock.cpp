/*
 * Advances the running map's clock and converts between simulated and real seconds. Each frame
 * adds a capped real delta to the map's record, adds its simulated equivalent unless a tutorial
 * holds the clock, and passes the span covered to the alarms.
 */
#include "sim/SimManager.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "progression/guides/TutorialManager.h"
#include "sim/SimConfig.h"

#include <cmath>

namespace AppLogic {
namespace {

constexpr float MaxAllowedSimDeltaTime = 0.3f; // real seconds; a stall is not made up for

} // namespace

int SimManager::SimTimeHour() const
{
    // The remainder drops whole days: 90000 seconds leave 3600, which is hour 1.
    return Truncate(std::fmod(SimTime(), SimFormulas::SecondsPerDay) / 3600);
}

int SimManager::SimTimeMinute() const
{
    return Truncate(std::fmod(SimTime(), 3600) / 60);
}

double SimManager::SimTimeScale() const
{
    return TargetLevelConfig().StandardSimTimeScale() * Host::Current().Clock().TimeScale();
}

double SimManager::SimTimeToRealTime(double simTime) const
{
    const double scale = SimTimeScale();
    // A time scale of 0 would otherwise divide by zero.
    return scale == 0 ? 0 : simTime / scale;
}

void SimManager::AddSimTimeAlarm(int hour, int minute, std::function<void()> onAlarm)
{
    _simAlarms.Add(hour, minute, std::move(onAlarm));
}

void SimManager::Update_Time()
{
    const FrameTimes& frame = FrameTime();
    // Unscaled, because SimTimeScale already contains the time scale. A stall of 2 seconds adds
    // only 0.3.
    _realTimeDelta = std::min(frame.Unscaled, MaxAllowedSimDeltaTime);
    _interactionTimeDelta = frame.Scaled;
    _interactionTime += frame.Scaled;

    SimLevelRecordState& clock = TargetLevelRecordState();
    const double oldSimTime = clock.SimTime;
    clock.RealTime += _realTimeDelta;
    if (!TutorialManager::IsPauseGame() && !TutorialManager::IsPauseSimTime())
        clock.SimTime += RealTimeToSimTime(_realTimeDelta);
    _deltaSimTime = static_cast<float>(clock.SimTime - oldSimTime);

    _simAlarms.Pass(oldSimTime, clock.SimTime);
}

} // namespace AppLogic
