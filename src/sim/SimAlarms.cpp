/*
 * Turns a jump of the simulated clock into messages and alarm calls. Pass reduces both times to
 * whole minutes, and FellDue then decides for each alarm whether its latest occurrence lies within
 * the jump.
 */
#include "sim/SimAlarms.h"

#include "framework/messages/MessageSystem.h"
#include "platform/core/Numbers.h"
#include "sim/SimEvents.h"

namespace AppLogic {
namespace {

constexpr int MinutesPerHour = 60;
constexpr int MinutesPerDay = 24 * MinutesPerHour;

} // namespace

void SimAlarms::Add(int hour, int minute, std::function<void()> onAlarm)
{
    // An impossible time or an empty callback is dropped silently.
    const bool isOnTheDial = hour >= 0 && hour < 24 && minute >= 0 && minute < MinutesPerHour;
    if (isOnTheDial && onAlarm)
        _alarms.push_back({hour, minute, std::move(onAlarm)});
}

bool SimAlarms::Alarm::FellDue(int64_t oldMinute, int64_t newMinute) const
{
    const int64_t minuteOfDay = AlarmHour * MinutesPerHour + AlarmMinute;
    // Adding a day keeps the remainder from going negative. For an alarm at 8:00 and minute 1930,
    // which is 8:10 on the second day, this gives 10, so it rings if the old minute was before
    // 1920.
    const int64_t minutesAgo = (newMinute - minuteOfDay + MinutesPerDay) % MinutesPerDay;
    return newMinute - minutesAgo > oldMinute;
}

void SimAlarms::Pass(double oldSimTime, double newSimTime) const
{
    const auto oldMinute = Floor<int64_t>(oldSimTime / 60);
    const auto newMinute = Floor<int64_t>(newSimTime / 60);
    // Nothing happens within the same minute or when the clock goes back.
    if (newMinute <= oldMinute)
        return;

    const auto ring = [&](bool atFullHour) {
        for (const Alarm& alarm : _alarms) {
            if ((alarm.AlarmMinute == 0) == atFullHour && alarm.FellDue(oldMinute, newMinute))
                alarm.OnAlarm();
        }
    };

    MessageSystem::Send(SimTimeMinuteEvent{});
    if (newMinute / MinutesPerHour > oldMinute / MinutesPerHour) {
        MessageSystem::Send(SimTimeHourEvent{});
        ring(/*atFullHour=*/true);
    }
    if (newMinute / MinutesPerDay > oldMinute / MinutesPerDay)
        MessageSystem::Send(SimTimeDayEvent{});
    // Alarms off the full hour ring last, after any hour and day messages.
    ring(/*atFullHour=*/false);
}

} // namespace AppLogic
