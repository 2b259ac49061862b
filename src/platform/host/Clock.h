#pragma once

#include <cstdint>

namespace Platform {

struct FrameTimes {
    float Scaled = 0; // at most a third of a second, times the time scale
    float Unscaled = 0; // real seconds since the last frame; never the time of a pause
    double ScaledTotal = 0; // the sums of both, this frame included
    double UnscaledTotal = 0;
    int64_t Index = 0; // 1 in the first frame
    bool IsFirstAfterPause = false;
};

/// The times of the running frame, the real-time counter and the device's clock.
class Clock {
public:
    static constexpr float LongestScaledFrame = 1.0f / 3;
    static constexpr double LongestGapBetweenFrames = 5; // seconds; after more, the machine has slept

    explicit Clock(bool isMovedByHand);

    const FrameTimes& FrameTime() const { return _frame; }

    /// Seconds since the start: monotonic, and runs on in the background and in sleep.
    double RealSeconds() const;
    /// The device's clock in whole Unix seconds, read afresh. The player can set it.
    int64_t UtcNow() const;
    /// Seconds that local time is ahead of UTC at an instant.
    int UtcOffset(int64_t at) const;

    /// Holds the calling thread up; a clock that is moved by hand only moves on.
    void Sleep(double seconds);

    /// 0 to 8; a change counts from the next frame.
    float TimeScale() const { return _timeScale; }
    void SetTimeScale(float scale);

    // For a clock that is moved by hand
    void Pass(double seconds); // counter and device clock move, without a frame
    void SetUtcNow(int64_t unixSeconds);
    void SetUtcOffset(int seconds) { _utcOffset = seconds; }

    // For the host
    float Scale(float unscaledSeconds) const;
    float MeasureFrame(); // real seconds since the last call
    bool HasSlept() const; // since `MeasureFrame`, and not in a pause
    void HoldAtLastFrame(bool isHeld) { _isHeld = isHeld; } // `RealSeconds` reads as at the last `MeasureFrame`
    void NoteResumed() { _hasResumed = true; }
    void BeginFrame(float scaledSeconds, float unscaledSeconds);

private:
    FrameTimes _frame;
    float _timeScale = 1;
    bool _hasResumed = false;
    bool _isHeld = false;
    double _lastMeasured = 0;

    bool _isMovedByHand;
    double _machineStart;
    double _passed = 0;
    double _utcAtStart = 1'767'268'800; // noon of 1 January 2026
    int _utcOffset = 0;
};

/// The times of the current host's running frame.
const FrameTimes& FrameTime();

} // namespace Platform
