#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace AppLogic {

/// Announces the minutes, hours and days that the simulated clock passes, and rings the daily alarms on the way.
class SimAlarms {
public:
    void Add(int hour, int minute, std::function<void()> onAlarm);

    /// However far the clock has moved: one message of each kind at most, and once each alarm that fell due.
    void Pass(double oldSimTime, double newSimTime) const;

private:
    struct Alarm {
        int AlarmHour = 0, AlarmMinute = 0;
        std::function<void()> OnAlarm;

        bool FellDue(int64_t oldMinute, int64_t newMinute) const;
    };

    std::vector<Alarm> _alarms;
};

} // namespace AppLogic
