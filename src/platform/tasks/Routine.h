#pragma once

#include "platform/tasks/Running.h"

namespace Platform {

/// One started task with all that it awaits: where it stands, what it waits for, and for whom it runs.
class Routine : public std::enable_shared_from_this<Routine> {
public:
    Routine(TaskRunner& runner, Task<> task);

    static Routine& Current(); // the one whose step is under way

    TaskRunner& Runner() const { return _runner; }
    bool IsRunning() const { return !_hasEnded && !_isStopping && IsOwnerThere(); }
    bool HasEnded() const { return _hasEnded; }
    bool IsOwnedBy(const Referable& owner) const { return _hasOwner && _owner == &owner; }
    const std::exception_ptr& Error() const { return _error; }

    void RunFor(const Referable& owner);
    void RunWhileActive(const Component& component);
    void BeginAtNextStep();

    /// Notes where the task stands. Without a wait, only a `Waker` with the returned number moves it on.
    uint32_t Suspend(std::coroutine_handle<> at, Wait* wait = nullptr);
    void Resume();
    void ResumeFrom(uint32_t suspension);
    void ResumeIfDue();
    void AddAwaiter(Waker awaiter) { _awaiters.push_back(std::move(awaiter)); }

    void MarkStopping() { _isStopping = true; }
    void Stop();

private:
    bool IsOwnerThere() const;
    void End();

    TaskRunner& _runner;
    Task<> _task;
    std::coroutine_handle<> _resumeAt;
    Wait* _wait = nullptr; // lives in the suspended frame
    int64_t _waitingSinceStep = 0;
    uint32_t _suspension = 0;

    bool _hasOwner = false;
    Ref<const Referable> _owner;
    const Component* _mustStayActive = nullptr; // the owner, when it is one
    uint32_t _deactivations = 0;

    bool _isStepping = false;
    bool _wasWokenInStep = false;
    bool _isStopping = false;
    bool _hasEnded = false;
    std::exception_ptr _error;
    std::vector<Waker> _awaiters;
};

} // namespace Platform
