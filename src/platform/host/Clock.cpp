#include "platform/host/Clock.h"

#include "platform/host/Host.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <thread>
#include <utility>

namespace Platform {
namespace {

double SecondsSinceBoot()
{
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now); // unlike the steady clock, it counts the time asleep
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

} // namespace

Clock::Clock(bool isMovedByHand) : _isMovedByHand(isMovedByHand), _machineStart(SecondsSinceBoot())
{
}

double Clock::RealSeconds() const
{
    if (_isHeld)
        return _lastMeasured;
    return _isMovedByHand ? _passed : SecondsSinceBoot() - _machineStart;
}

int64_t Clock::UtcNow() const
{
    return _isMovedByHand ? static_cast<int64_t>(std::floor(_utcAtStart + _passed)) : std::time(nullptr);
}

int Clock::UtcOffset(int64_t at) const
{
    if (_isMovedByHand)
        return _utcOffset;
    const std::time_t instant = at;
    std::tm local{};
    return localtime_r(&instant, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

void Clock::Sleep(double seconds)
{
    if (_isMovedByHand)
        Pass(seconds);
    else
        std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

void Clock::SetTimeScale(float scale)
{
    _timeScale = std::clamp(scale, 0.0f, 8.0f);
}

void Clock::Pass(double seconds)
{
    _passed += seconds;
}

void Clock::SetUtcNow(int64_t unixSeconds)
{
    _utcAtStart = static_cast<double>(unixSeconds) - std::floor(_passed);
}

float Clock::Scale(float unscaledSeconds) const
{
    return std::min(unscaledSeconds, LongestScaledFrame) * _timeScale;
}

float Clock::MeasureFrame()
{
    const double now = RealSeconds();
    const float seconds = std::max(static_cast<float>(now - std::exchange(_lastMeasured, now)), 1e-6f);
    return _hasResumed ? std::min(seconds, LongestScaledFrame) : seconds;
}

bool Clock::HasSlept() const
{
    return !_hasResumed && RealSeconds() - _lastMeasured > LongestGapBetweenFrames;
}

void Clock::BeginFrame(float scaledSeconds, float unscaledSeconds)
{
    _frame.Scaled = scaledSeconds;
    _frame.Unscaled = unscaledSeconds;
    _frame.ScaledTotal += scaledSeconds;
    _frame.UnscaledTotal += unscaledSeconds;
    ++_frame.Index;
    _frame.IsFirstAfterPause = std::exchange(_hasResumed, false);
}

const FrameTimes& FrameTime()
{
    return Host::Current().Clock().FrameTime();
}

} // namespace Platform
