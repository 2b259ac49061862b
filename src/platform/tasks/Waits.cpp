#include "platform/tasks/Waits.h"

#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/tasks/Routine.h"

namespace Platform {
namespace {

/// Tasks that run beside the current one, and are stopped when that one moves on or is dropped.
class Branches {
public:
    Branches() = default;
    Branches(const Branches&) = delete;
    ~Branches()
    {
        for (const Running<>& branch : _started)
            branch.Stop();
    }

    void Start(Task<> task)
    {
        ++_unfinished;
        _started.push_back(Routine::Current().Runner().Start(Run(std::move(task))));
    }

    /// Ends when at most this many are unfinished, or with the first error.
    Task<> UntilLeft(int count)
    {
        while (_unfinished > count && !_error) {
            _oneFinished.Reset();
            co_await _oneFinished;
        }
        if (_error)
            std::rethrow_exception(_error);
    }

private:
    Task<> Run(Task<> task)
    {
        try {
            co_await task;
        } catch (...) {
            _error = std::current_exception();
        }
        --_unfinished;
        _oneFinished.Set(); // the waiter may destroy this
    }

    std::vector<Running<>> _started;
    int _unfinished = 0;
    Signal _oneFinished;
    std::exception_ptr _error;
};

Task<> UntilSet(std::shared_ptr<Signal> signal)
{
    co_await *signal;
}

} // namespace

void Wait::await_suspend(std::coroutine_handle<> waiter)
{
    Routine::Current().Suspend(waiter, this);
}

bool Seconds::Spend(float seconds)
{
    constexpr double RoundingSlack = 1e-6; // thirty frames of 1/30 s are a second
    _left -= seconds;
    return _left <= RoundingSlack;
}

bool Seconds::IsOver()
{
    return Spend(FrameTime().Scaled);
}

bool UnscaledSeconds::IsOver()
{
    return Spend(FrameTime().Unscaled);
}

RealSeconds::RealSeconds(double seconds) : _end(Host::Current().Clock().RealSeconds() + seconds)
{
}

bool RealSeconds::IsOver()
{
    return Host::Current().Clock().RealSeconds() >= _end;
}

Waker::Waker(std::coroutine_handle<> waiter)
    : _routine(Routine::Current().weak_from_this()), _suspension(Routine::Current().Suspend(waiter))
{
}

void Waker::Wake() const
{
    if (const auto routine = _routine.lock())
        routine->ResumeFrom(_suspension);
}

void Signal::Set()
{
    _isSet = true;
    // Taken out first: a waiter may destroy the signal.
    for (const Waker& waiter : std::exchange(_waiters, {}))
        waiter.Wake();
}

CancelToken::CancelToken() : _cancelled(std::make_shared<Signal>())
{
}

void CancelToken::Cancel() const
{
    _cancelled->Set();
}

Task<bool> UnlessCancelled(Task<> task, CancelToken token)
{
    if (token.IsCancelled())
        co_return false;
    Branches branches;
    branches.Start(std::move(task));
    branches.Start(UntilSet(token._cancelled));
    co_await branches.UntilLeft(1);
    co_return !token.IsCancelled();
}

Task<> AllOf(std::vector<Task<>> tasks)
{
    Branches branches;
    for (Task<>& task : tasks)
        branches.Start(std::move(task));
    co_await branches.UntilLeft(0);
}

} // namespace Platform
