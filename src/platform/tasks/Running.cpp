/*
 * Holds started tasks in order of start and gives out handles to them. A start adds a `Routine` to
 * the list, then either runs its first step at once or leaves that to the runner's step. `Step`
 * raises the step number, resumes what is due and drops what has ended. Tasks can start and stop
 * others while the list is being walked, so entries are taken out only when no walk is under way.
 * The free functions at the end use the current host's runner.
 */
#include "platform/tasks/Running.h"

#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Routine.h"

#include <algorithm>
#include <stdexcept>

namespace Platform {

bool Running<>::IsRunning() const
{
    return _routine && _routine->IsRunning();
}

void Running<>::Stop() const
{
    if (_routine)
        _routine->Stop();
}

void Running<>::await_suspend(std::coroutine_handle<> waiter) const
{
    // `await_ready` lets an empty handle or an ended task pass without suspending, so there is a
    // routine here.
    _routine->AddAwaiter(Waker(waiter));
}

void Running<>::await_resume() const
{
    // A task stopped midway leaves no error, so whoever awaits this plain handle simply goes on.
    if (_routine && _routine->Error())
        std::rethrow_exception(_routine->Error());
}

std::shared_ptr<Routine> TaskRunner::Add(Task<> task)
{
    return _routines.emplace_back(std::make_shared<Routine>(*this, std::move(task)));
}

Running<> TaskRunner::Start(Task<> task)
{
    // A copy of the pointer, not a reference into the list, whose storage may move when the first
    // step starts more tasks.
    const auto routine = Add(std::move(task));
    routine->Resume();
    return Running<>(routine);
}

Running<> TaskRunner::StartAtNextStep(Task<> task)
{
    const auto routine = Add(std::move(task));
    routine->BeginAtNextStep();
    return Running<>(routine);
}

Running<> TaskRunner::StartFor(const Referable& owner, Task<> task)
{
    const auto routine = Add(std::move(task));
    routine->RunFor(owner);
    routine->Resume();
    return Running<>(routine);
}

Running<> TaskRunner::StartWhileActive(const Component& component, Task<> task)
{
    // The routine only notices later deactivations, so an object that is already inactive has to
    // be refused here.
    if (!component.Object().IsActive())
        throw std::logic_error("A task can't start on the inactive object " + component.Object().Path());
    const auto routine = Add(std::move(task));
    routine->RunWhileActive(component);
    routine->Resume();
    return Running<>(routine);
}

// By index, since a visit may start tasks; nothing is taken out of the list meanwhile.
template <class Visit> void TaskRunner::Walk(Visit&& visit)
{
    ++_walks;
    // The size is read anew each time, so tasks added during the walk are visited too.
    for (size_t i = 0; i < _routines.size(); ++i)
        visit(*_routines[i]);
    --_walks;
}

void TaskRunner::StopAll()
{
    // All at once, or the end of one would wake another that awaits it.
    Walk([](Routine& routine) { routine.MarkStopping(); });
    DropEnded();
}

void TaskRunner::StopAllOf(const Referable& owner)
{
    Walk([&](Routine& routine) {
        if (routine.IsOwnedBy(owner))
            routine.Stop();
    });
}

size_t TaskRunner::Count() const
{
    // Ended tasks can still be in the list, so its size would be too high.
    return static_cast<size_t>(std::ranges::count_if(_routines, &Routine::IsRunning));
}

void TaskRunner::Step()
{
    BeginStep();
    WakeDue();
    DropEnded();
}

void TaskRunner::WakeDue()
{
    Walk([](Routine& routine) { routine.ResumeIfDue(); });
}

void TaskRunner::DropEnded()
{
    Walk([](Routine& routine) {
        // Also true of a task whose owner has gone, which `Stop` unwinds here. For one that has
        // already ended it changes nothing.
        if (!routine.IsRunning())
            routine.Stop();
    });
    // Inside a walk, erasing would shift the entries under its index; the ended ones then wait for
    // a later call.
    if (_walks == 0)
        std::erase_if(_routines, [](const auto& routine) { return routine->HasEnded(); });
}

Running<> Start(Task<> task)
{
    return Host::Current().Tasks().Start(std::move(task));
}

Running<> StartFor(const Referable& owner, Task<> task)
{
    return Host::Current().Tasks().StartFor(owner, std::move(task));
}

Running<> StartWhileActive(const Component& component, Task<> task)
{
    return Host::Current().Tasks().StartWhileActive(component, std::move(task));
}

void StopAll(const Referable& owner)
{
    Host::Current().Tasks().StopAllOf(owner);
}

} // namespace Platform
