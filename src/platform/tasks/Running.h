#pragma once

#include "platform/core/Ref.h"
#include "platform/tasks/Waits.h"

#include <memory>
#include <vector>

namespace Platform {

class Component;

/// The handle of a started task. Letting go of it leaves the task running.
template <class T = void> class Running;

template <> class Running<void> {
public:
    Running() = default;
    explicit Running(std::shared_ptr<Routine> routine) : _routine(std::move(routine)) { }

    bool IsRunning() const;
    void Stop() const; // unwinds the task now, or after its step when that is under way

    /// Ends when the task has ended or was stopped, and throws its error.
    bool await_ready() const { return !IsRunning(); }
    void await_suspend(std::coroutine_handle<> waiter) const;
    void await_resume() const;

private:
    std::shared_ptr<Routine> _routine;
};

template <class T> class Running : public Running<void> {
public:
    Running() = default;
    Running(Running<void> running, std::shared_ptr<std::optional<T>> result)
        : Running<void>(std::move(running)), _result(std::move(result))
    {
    }

    /// A task that was stopped has no result: its awaiter ends too.
    T await_resume() const
    {
        Running<void>::await_resume();
        if (!_result || !*_result)
            throw Cancelled();
        return **_result;
    }

private:
    std::shared_ptr<std::optional<T>> _result;
};

/// Holds started tasks and wakes those whose wait is over, in order of start. The host's is stepped by the frame loop.
class TaskRunner {
public:
    TaskRunner() = default;
    TaskRunner(const TaskRunner&) = delete;
    TaskRunner& operator=(const TaskRunner&) = delete;
    ~TaskRunner() { StopAll(); }

    Running<> Start(Task<> task); // its first step runs inside this call
    Running<> StartAtNextStep(Task<> task);
    Running<> StartFor(const Referable& owner, Task<> task);
    Running<> StartWhileActive(const Component& component, Task<> task);
    void StopAll();
    void StopAllOf(const Referable& owner);
    size_t Count() const;

    void Step(); // `BeginStep`, then `WakeDue`

    void BeginStep() { ++_step; } // waits that begin after this are not looked at before the next one
    void WakeDue();
    void DropEnded(); // also unwinds the tasks whose owner has gone

private:
    friend class Routine;

    std::shared_ptr<Routine> Add(Task<> task);
    template <class Visit> void Walk(Visit&& visit);

    std::vector<std::shared_ptr<Routine>> _routines;
    int64_t _step = 0;
    int _walks = 0; // walks over the list that are under way
};

/// Runs until it ends or is stopped by its handle.
Running<> Start(Task<> task);

/// Also ends when the owner is destroyed, or its use has ended.
Running<> StartFor(const Referable& owner, Task<> task);

/// Also ends when the component's object stops being active. Starting on an inactive one is an error.
Running<> StartWhileActive(const Component& component, Task<> task);

/// Stops what was started for this owner, in either way.
void StopAll(const Referable& owner);

template <class T> Task<> KeepResult(Task<T> task, std::shared_ptr<std::optional<T>> result)
{
    *result = co_await task;
}

template <class T> Running<T> Start(Task<T> task)
{
    auto result = std::make_shared<std::optional<T>>();
    return {Start(KeepResult(std::move(task), result)), result};
}

} // namespace Platform
