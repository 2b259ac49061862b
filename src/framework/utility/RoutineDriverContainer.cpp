/*
 * Starts routines on the owner's runner, each wrapped so that its callback follows its end, and
 * adds up unscaled frame time for a wait.
 */
#include "framework/utility/RoutineDriverContainer.h"

#include "platform/host/Clock.h"

namespace Vornet {

using namespace Platform;

namespace {

// Takes both by value, so that the coroutine owns them after `StartRoutine` has returned.
Task<> Drive(Task<> routine, std::function<void()> onComplete)
{
    co_await routine;
    if (onComplete)
        onComplete();
}

} // namespace

Running<> RoutineDriverContainer::StartRoutine(Task<> routine, std::function<void()> onComplete)
{
    return _runner.StartAtNextStep(Drive(std::move(routine), std::move(onComplete)));
}

// Each call adds the frame's time, so call it once a frame.
bool RealtimeWait_Tutorial::IsOver()
{
    if (!FrameTime().IsFirstAfterPause)
        _waited += FrameTime().Unscaled;
    return _waited >= _waitTime;
}

} // namespace Vornet
