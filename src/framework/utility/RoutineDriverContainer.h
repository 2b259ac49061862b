#pragma once

#include "platform/tasks/Running.h"

#include <functional>

namespace Vornet {

/// Routines that their owner steps itself, once a frame, in order of start.
class RoutineDriverContainer {
public:
    using RoutineId = Platform::Running<>; // an empty one names no routine

    /// The first step comes with the `Update` that is under way, or else with the next.
    RoutineId StartRoutine(Platform::Task<> routine, std::function<void()> onComplete = {});
    void StopRoutine(const RoutineId& id) { id.Stop(); } // without `onComplete`
    bool IsRunning(const RoutineId& id) const { return id.IsRunning(); }

    void Update() { _runner.Step(); }

private:
    Platform::TaskRunner _runner;
};

/// Waits for real time in the foreground. The frame in which it begins counts already.
class [[nodiscard]] RealtimeWait_Tutorial final : public Platform::Wait {
public:
    explicit RealtimeWait_Tutorial(float seconds) : _waitTime(seconds) { }

    bool await_ready() { return IsOver(); }
    bool IsOver() override;

private:
    float _waitTime;
    float _waited = 0;
};

} // namespace Vornet
