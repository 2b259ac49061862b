#pragma once

#include "platform/tasks/Task.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Platform {

class Routine;

/// Base of the waits that are looked at once a frame, from the frame after the one in which they began.
class [[nodiscard]] Wait {
public:
    virtual ~Wait() = default;
    virtual bool IsOver() = 0;

    bool await_ready() { return false; }
    void await_suspend(std::coroutine_handle<> waiter);
    void await_resume() { }
};

class [[nodiscard]] NextFrame final : public Wait {
public:
    bool IsOver() override { return true; }
};

/// Scaled time. Ends in the first frame at or after its time, never in the frame in which it began.
class [[nodiscard]] Seconds : public Wait {
public:
    explicit Seconds(float seconds) : _left(seconds) { }
    bool IsOver() override;

protected:
    bool Spend(float seconds);

private:
    double _left;
};

class [[nodiscard]] UnscaledSeconds final : public Seconds {
public:
    using Seconds::Seconds;
    bool IsOver() override;
};

/// Counts the time in the background too.
class [[nodiscard]] RealSeconds final : public Wait {
public:
    explicit RealSeconds(double seconds);
    bool IsOver() override;

private:
    double _end;
};

/// A condition, tested at once and then once a frame.
template <class Condition> class [[nodiscard]] Until final : public Wait {
public:
    explicit Until(Condition condition) : _condition(std::move(condition)) { }
    bool IsOver() override { return _condition(); }
    bool await_ready() { return _condition(); }

private:
    Condition _condition;
};

/// Wakes one suspended task, once. Harmless when that task has ended since. For writing awaitables:
/// `void await_suspend(std::coroutine_handle<> waiter) { _waker = Waker(waiter); }`
class Waker {
public:
    Waker() = default;
    explicit Waker(std::coroutine_handle<> waiter);

    void Wake() const; // the task goes on inside this call

private:
    std::weak_ptr<Routine> _routine;
    uint32_t _suspension = 0;
};

/// Something to await that other code sets. The waiters go on inside `Set`; once set, awaiting it doesn't wait.
class Signal {
public:
    void Set();
    void Reset() { _isSet = false; }
    bool IsSet() const { return _isSet; }

    struct Awaiter {
        Signal& Awaited;

        bool await_ready() const { return Awaited._isSet; }
        void await_suspend(std::coroutine_handle<> waiter) { Awaited._waiters.emplace_back(waiter); }
        void await_resume() { }
    };
    Awaiter operator co_await() { return {*this}; }

private:
    bool _isSet = false;
    std::vector<Waker> _waiters;
};

/// Copies share one state, so any of them can cancel.
class CancelToken {
public:
    CancelToken();

    void Cancel() const; // ends the waits of `UnlessCancelled` inside this call
    bool IsCancelled() const { return _cancelled->IsSet(); }

private:
    friend Task<bool> UnlessCancelled(Task<> task, CancelToken token);

    std::shared_ptr<Signal> _cancelled;
};

/// Awaits the task; false, with the task dropped, as soon as the token is cancelled.
Task<bool> UnlessCancelled(Task<> task, CancelToken token);

/// Runs the tasks side by side and ends with the last of them.
Task<> AllOf(std::vector<Task<>> tasks);

template <class... Awaitables> Task<> WhenAll(Awaitables... awaitables)
{
    std::vector<Task<>> tasks;
    (tasks.push_back(AsTask(std::move(awaitables))), ...);
    return AllOf(std::move(tasks));
}

} // namespace Platform
