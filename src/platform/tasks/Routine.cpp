/*
 * Drives one started coroutine from one suspension to the next and unwinds it at the end.
 * `Suspend` notes where it stands; the runner's step or a `Waker` later leads to `Resume`, which
 * runs it on. The suspension number grows with each resumption, so a late wake-up for an earlier
 * wait is ignored. Stopping, losing the owner and finishing all lead to `End`, which frees the
 * frame and wakes the awaiters.
 */
#include "platform/tasks/Routine.h"

#include "platform/core/Log.h"
#include "platform/scene/SceneObject.h"

#include <stdexcept>

namespace Platform {
namespace {

Routine* stepping = nullptr;

bool IsCancellation(const std::exception_ptr& error)
{
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
        return true;
    } catch (...) {
        return false;
    }
}

} // namespace

Routine::Routine(TaskRunner& runner, Task<> task) : _runner(runner), _task(std::move(task)), _resumeAt(_task._frame)
{
    if (!_resumeAt)
        throw std::logic_error("An empty task can't be started");
}

Routine& Routine::Current()
{
    if (!stepping)
        throw std::logic_error("Only a started task can wait");
    return *stepping;
}

void Routine::RunFor(const Referable& owner)
{
    _hasOwner = true;
    _owner = owner;
}

void Routine::RunWhileActive(const Component& component)
{
    RunFor(component);
    _mustStayActive = &component;
    _deactivations = component.Object().Deactivations();
}

void Routine::BeginAtNextStep()
{
    // Static, because only its address is kept and it must outlive this call.
    static NextFrame nextStep;
    Suspend(_resumeAt, &nextStep);
    _waitingSinceStep = _runner._step - 1; // due even in a step that is under way
}

bool Routine::IsOwnerThere() const
{
    if (_hasOwner && !_owner)
        return false;
    // `_mustStayActive` is a plain pointer, so it may be followed only after `_owner` was found
    // alive. Comparing counts also catches an object that was switched off and on again in
    // between.
    return !_mustStayActive || _mustStayActive->Object().Deactivations() == _deactivations;
}

uint32_t Routine::Suspend(std::coroutine_handle<> at, Wait* wait)
{
    _resumeAt = at;
    _wait = wait;
    _waitingSinceStep = _runner._step;
    return _suspension;
}

void Routine::Resume()
{
    const auto alive = shared_from_this();
    // A step can start another task, whose own step then runs inside this one; `outer` brings
    // `Current` back afterwards.
    Routine* const outer = std::exchange(stepping, this);
    _isStepping = true;
    // A coroutine can't be resumed while it runs, so a wake-up during the step only sets a flag,
    // and the loop goes round once more for it.
    for (bool goesOn = true; goesOn && IsRunning(); goesOn = std::exchange(_wasWokenInStep, false)) {
        _wait = nullptr;
        ++_suspension;
        _resumeAt.resume();
    }
    _isStepping = false;
    stepping = outer;

    if (!_hasEnded && (_task._frame.done() || !IsRunning()))
        End();
}

void Routine::ResumeFrom(uint32_t suspension)
{
    if (_hasEnded || suspension != _suspension)
        return;
    if (_isStepping)
        _wasWokenInStep = true;
    else
        Resume();
}

void Routine::ResumeIfDue()
{
    if (!_wait || _isStepping || _waitingSinceStep == _runner._step || !IsRunning())
        return;
    try {
        if (!_wait->IsOver())
            return;
    } catch (...) {
        _error = std::current_exception();
        Stop();
        return;
    }
    ResumeFrom(_suspension);
}

void Routine::Stop()
{
    _isStopping = true;
    if (!_isStepping && !_hasEnded)
        End();
}

void Routine::End()
{
    const auto alive = shared_from_this();
    // Set before the frame is destroyed: if the unwinding locals call `Stop` or `ResumeFrom`,
    // these do nothing.
    _hasEnded = true;
    _wait = nullptr;
    // The promise lives in the frame, so its error is taken out before the frame goes.
    if (_task._frame.done())
        _error = _task._frame.promise().Error;
    _task = {};

    if (_error && _awaiters.empty() && !IsCancellation(_error))
        Log::Exception(_error, "an unobserved task");
    for (const Waker& awaiter : std::exchange(_awaiters, {}))
        awaiter.Wake();
}

} // namespace Platform
