/*
 * Computes game time as a start stamp plus the real seconds since an anchor, and converts between
 * stamps and calendar dates. The functions for today and the next day build on that game time,
 * while `GetTimeStampNow` bypasses it. Pausing and scaling change the same shared record and then
 * call `ApplyTimeScale`, which passes the result to the device's clock.
 */
#include "framework/time/AppTimeUtil.h"

#include "platform/core/RunState.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"

#include <algorithm>
#include <chrono>

namespace Vornet {

namespace {

constexpr int64_t SecondsPerDay = 86400;

Platform::Clock& DeviceClock()
{
    return Platform::Host::Current().Clock();
}

/// Anchored when it is first used.
struct GameClock {
    double TimeStartUp = static_cast<double>(DeviceClock().UtcNow());
    // Copies the field above, so the order of declaration matters: members are initialised in that
    // order.
    double LocalTimeStartUp = TimeStartUp;
    double TimeLastUpdate = DeviceClock().RealSeconds();
    float TimeScale = 1;
    // Bits of `PauseGameCause`. With Default and Tutorial both set it is 3; ending Default leaves
    // 2, and the game stays paused. A cause that was set twice is gone after one `StartGame`.
    int PauseCauses = 0;

    double SecondsSinceAnchor() const { return DeviceClock().RealSeconds() - TimeLastUpdate; }
};

GameClock& TheClock()
{
    return Platform::RunState<GameClock>();
}

// Counts days from 1 January 1970, which is 0, and ignores the time of day. Differences and "plus
// one" therefore work across the ends of months and years.
int64_t DayNumber(const DateTime& time)
{
    const std::chrono::sys_days day = std::chrono::year(time.Year) / time.Month / time.Day;
    return day.time_since_epoch().count();
}

} // namespace

double AppTimeUtil::GetNow()
{
    const GameClock& clock = TheClock();
    return clock.TimeStartUp + clock.SecondsSinceAnchor();
}

double AppTimeUtil::GetLocalNow()
{
    const GameClock& clock = TheClock();
    return clock.LocalTimeStartUp + clock.SecondsSinceAnchor();
}

int64_t AppTimeUtil::GetNowSecond()
{
    return static_cast<int64_t>(GetNow());
}

DateTime AppTimeUtil::GetNowDateTime()
{
    return TimeStampToDateTime(GetNowSecond());
}

int64_t AppTimeUtil::GetTimeStampNow()
{
    return DeviceClock().UtcNow();
}

void AppTimeUtil::SetTimeStartUp(double unixSeconds)
{
    TheClock().TimeStartUp = unixSeconds;
    // The anchor is shared, so moving it also restarts the seconds that `GetLocalNow` adds. Set
    // the local start along with this one to keep the two in step.
    TheClock().TimeLastUpdate = DeviceClock().RealSeconds();
}

void AppTimeUtil::SetLocalTimeStartUp(double unixSeconds)
{
    TheClock().LocalTimeStartUp = unixSeconds;
}

DateTime AppTimeUtil::TimeStampToDateTime(int64_t unixSeconds)
{
    using namespace std::chrono;

    // Stamps come from save files too: years 1 to 9999 keep the calendar's arithmetic in range.
    const sys_seconds instant{seconds(std::clamp<int64_t>(unixSeconds, -62'135'596'800, 253'402'300'799))};
    // `floor` rounds down before 1970 too: stamp -1 becomes 23:59:59 on 31 December 1969, where
    // truncation would give a negative time of day.
    const sys_days midnight = floor<days>(instant);
    const year_month_day date(midnight);
    const auto second = static_cast<int>((instant - midnight).count());
    return {static_cast<int>(date.year()), static_cast<int>(unsigned(date.month())),
        static_cast<int>(unsigned(date.day())), second / 3600, second / 60 % 60, second % 60};
}

int64_t AppTimeUtil::DateTimeToTimeStamp(const DateTime& time)
{
    const int64_t asIfUtc = DayNumber(time) * SecondsPerDay + time.Hour * 3600 + time.Minute * 60 + time.Second;
    if (time.IsUtc)
        return asIfUtc;
    // The offset that counts is the one at the instant meant, which the first guess finds.
    return asIfUtc - DeviceClock().UtcOffset(asIfUtc - DeviceClock().UtcOffset(asIfUtc));
}

double AppTimeUtil::GetTodayStartTimeStamp()
{
    return static_cast<double>(DateTimeToTimeStamp(DataTimeToDayStartTime(GetNowDateTime())));
}

double AppTimeUtil::GetSecondsToNextDay()
{
    const DateTime now = GetNowDateTime();
    // Works in whole seconds: 23:59:59 gives 1, and midnight itself gives the full 86400 rather
    // than 0.
    return static_cast<double>((DayNumber(now) + 1) * SecondsPerDay - DateTimeToTimeStamp(now));
}

int AppTimeUtil::GetDaysPass(const DateTime& start, const DateTime& end)
{
    // From 23:59 to 00:01 the next day counts as 1, though only two minutes have passed.
    return static_cast<int>(DayNumber(end) - DayNumber(start));
}

int AppTimeUtil::GetDaysPass(int64_t start, int64_t end)
{
    return GetDaysPass(TimeStampToDateTime(start), TimeStampToDateTime(end));
}

void AppTimeUtil::PauseGame(PauseGameCause cause)
{
    TheClock().PauseCauses |= static_cast<int>(cause);
    ApplyTimeScale();
}

void AppTimeUtil::StartGame(PauseGameCause cause)
{
    TheClock().PauseCauses &= ~static_cast<int>(cause);
    ApplyTimeScale();
}

void AppTimeUtil::ScaleTime(float scale)
{
    // A scale of 0 becomes 0.1; stopping time is left to the pause causes.
    TheClock().TimeScale = std::clamp(scale, 0.1f, 8.0f);
    ApplyTimeScale();
}

void AppTimeUtil::ApplyTimeScale()
{
    DeviceClock().SetTimeScale(TheClock().PauseCauses != 0 ? 0 : TheClock().TimeScale);
}

} // namespace Vornet
