#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

namespace Platform {

/// Thrown inside a task, it ends the task and all that await it without an error.
struct Cancelled { };

struct TaskPromiseBase {
    struct ResumeAwaiter {
        bool await_ready() noexcept { return false; }
        template <class Promise> std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept
        {
            return ended.promise().Awaiter;
        }
        void await_resume() noexcept { }
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    ResumeAwaiter final_suspend() noexcept { return {}; }
    void unhandled_exception() { Error = std::current_exception(); }

    std::coroutine_handle<> Awaiter = std::noop_coroutine();
    std::exception_ptr Error;
};

template <class T> struct TaskPromise : TaskPromiseBase {
    void return_value(T value) { Result = std::move(value); }
    T TakeResult() { return std::move(*Result); }

    std::optional<T> Result;
};

template <> struct TaskPromise<void> : TaskPromiseBase {
    void return_void() { }
    void TakeResult() { }
};

/// Waiting, written as a straight line. A task begins when it is awaited or started (Running.h); with nothing to wait
/// for (Waits.h) it finishes inside that call. Dropped midway, it unwinds its locals. An error reaches the awaiter.
///
/// A task keeps references, not what they point at: take texts and the like by value, start it for the object that
/// it uses, hold others as `Ref`, and never write a lambda with captures as a task.
template <class T = void> class [[nodiscard]] Task {
public:
    struct promise_type : TaskPromise<T> {
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };

    Task() = default;
    Task(Task&& other) noexcept : _frame(std::exchange(other._frame, {})) { }
    Task& operator=(Task other) noexcept
    {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Task()
    {
        if (_frame)
            _frame.destroy();
    }

    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> awaiter) noexcept
    {
        _frame.promise().Awaiter = awaiter;
        return _frame;
    }
    T await_resume()
    {
        if (_frame.promise().Error)
            std::rethrow_exception(_frame.promise().Error);
        return _frame.promise().TakeResult();
    }

private:
    friend class Routine;

    explicit Task(std::coroutine_handle<promise_type> frame) : _frame(frame) { }

    std::coroutine_handle<promise_type> _frame;
};

/// Anything that can be awaited, a tween say, as a task without a result.
template <class Awaitable> Task<> AsTask(Awaitable awaitable)
{
    co_await awaitable;
}

} // namespace Platform
