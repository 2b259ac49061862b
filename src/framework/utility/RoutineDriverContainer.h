#pragma once

#include "platform/tasks/Running.h"

#include <functional>

namespace Vornet {

/// Routines that their owner steps itself, once a frame, in order of start.
class RoutineDriverContainer {
public:
    /// The first step comes with the next `Update`. The handle stops the routine, without `onComplete`, and tells
    /// whether it still runs.
    Platform::Running<> StartRoutine(Platform::Task<> routine, std::function<void()> onComplete = {});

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
