#pragma once

#include <cstdint>

namespace Vornet {

/// What may stop game time; it runs only while none does.
enum class PauseGameCause { None = 0, Default = 1, Tutorial = 2 };

/// A calendar date with its time of day.
struct DateTime {
    int Year = 1970, Month = 1, Day = 1;
    int Hour = 0, Minute = 0, Second = 0;
    bool IsUtc = true; // otherwise the device's local time

    friend bool operator==(const DateTime&, const DateTime&) = default;
};

/// The game's one clock, in Unix seconds, and the owner of the time scale. It reads the device's clock once and runs
/// on real time from there, so setting the device's clock during a run doesn't move it. Days end at midnight UTC.
class AppTimeUtil {
public:
    static double GetNow();
    static double GetLocalNow(); // the same instant; anchored apart
    static int64_t GetNowSecond();
    static DateTime GetNowDateTime();

    /// The device's clock, read afresh.
    static int64_t GetTimeStampNow();
    static int64_t GetLocalTimeStampNow() { return GetTimeStampNow(); }

    static void SetTimeStartUp(double unixSeconds);
    static void SetLocalTimeStartUp(double unixSeconds);

    static DateTime TimeStampToDateTime(int64_t unixSeconds);
    static int64_t DateTimeToTimeStamp(const DateTime& time);
    static DateTime DataTimeToDayStartTime(const DateTime& time) { return {time.Year, time.Month, time.Day}; }
    static double GetTodayStartTimeStamp();
    static double GetSecondsToNextDay(); // 1 to 86400

    /// Midnights between the two; negative when the end lies on an earlier date.
    static int GetDaysPass(const DateTime& start, const DateTime& end);
    static int GetDaysPass(int64_t start, int64_t end);

    static void PauseGame(PauseGameCause cause);
    static void StartGame(PauseGameCause cause);
    static void ScaleTime(float scale); // kept within 0.1 to 8, and through a pause
    static void ApplyTimeScale();
};

} // namespace Vornet
