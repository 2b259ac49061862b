/*
 * Runs jobs on a small pool of threads, inside the call, or when released, depending on the mode.
 * A `Job` is a handle to a shared `State` whose batches are claimed through an atomic counter, so
 * pool threads and a waiting caller can work on one job together. An error stays in the `State`
 * until `Wait` rethrows it. Continuations run on the thread that calls `RunContinuations`, once
 * their job is done.
 */
#include "platform/host/Workers.h"

#include "platform/core/Log.h"
#include "platform/tasks/Waits.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace Platform {

struct Job::State {
    std::function<void(int)> Body;
    std::int64_t Count = 0;
    int Batch = 1;
    std::shared_ptr<State> After;

    std::atomic<std::int64_t> Claimed = 0;
    std::mutex Mutex;
    std::condition_variable Ended;
    std::int64_t Completed = 0;
    std::exception_ptr Error;

    bool IsDone()
    {
        const std::scoped_lock lock(Mutex);
        // The look at `After` matters for an empty job, whose counts are equal from the start.
        // Other jobs complete a batch only after `Work` has finished `After`.
        return Completed == Count && (!After || After->IsDone());
    }

    /// Takes batches until none is left; any number of threads may.
    void Work()
    {
        if (After)
            After->Finish();
        // With 10 items in batches of 4 the claims are 0, 4 and 8, giving [0,4), [4,8) and [8,10);
        // the next claim, 12, ends the loop.
        for (auto first = Claimed.fetch_add(Batch); first < Count; first = Claimed.fetch_add(Batch))
            RunBatch(first, std::min(first + Batch, Count));
    }

    void Finish()
    {
        // The waiting thread takes unclaimed batches itself, so even a job that is held back gets
        // done by waiting for it.
        Work();
        std::unique_lock lock(Mutex);
        Ended.wait(lock, [&] { return Completed == Count; });
    }

    void RunBatch(std::int64_t first, std::int64_t end)
    {
        std::exception_ptr error;
        try {
            for (auto index = first; index < end; ++index)
                Body(static_cast<int>(index));
        } catch (...) {
            error = std::current_exception();
        }

        const std::scoped_lock lock(Mutex);
        if (!Error)
            Error = std::move(error);
        // A batch that threw counts in full, though its remaining items are skipped; otherwise the
        // waiters would never wake.
        Completed += end - first;
        if (Completed == Count)
            Ended.notify_all();
    }
};

bool Job::IsDone() const
{
    return !_state || _state->IsDone();
}

void Job::Wait() const
{
    if (!_state)
        return;
    _state->Finish();
    // Read without the lock: once `Finish` returns, every batch is counted and nobody writes
    // `Error` any more.
    if (_state->Error)
        std::rethrow_exception(_state->Error);
}

Task<> Finished(Job job)
{
    co_await Until([&] { return job.IsDone(); });
    // Doesn't block, as the job is done by now; it passes the job's error on to the awaiting task.
    job.Wait();
}

struct Workers::Pool {
    struct Continuation {
        Job Awaited;
        std::function<void()> Call;
    };

    Mode CurrentMode = Mode::Threads;
    std::vector<Job> Held;
    std::vector<Continuation> Continuations;

    // Guards `Queue` alone. The other members are used without it, so calls to `Workers` must not
    // overlap.
    std::mutex Mutex;
    std::condition_variable_any Arrived;
    std::deque<Job> Queue;
    // Declared last, hence destroyed first: the threads are joined while the queue and its lock
    // still exist.
    std::vector<std::jthread> Threads; // started with the first job

    void Enqueue(const Job& job)
    {
        // At least two, so that a write which waits for the disk holds nothing else up.
        const size_t threadCount = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
        while (Threads.size() < threadCount)
            Threads.emplace_back([this](std::stop_token stop) { Serve(stop); });

        // Rounded up: 10 items in batches of 4 make 3. The job is queued once for each thread that
        // can find a batch, and not at all when it is empty.
        const size_t batches = (job._state->Count + job._state->Batch - 1) / job._state->Batch;
        const std::scoped_lock lock(Mutex);
        Queue.insert(Queue.end(), std::min(batches, threadCount), job);
        Arrived.notify_all();
    }

    /// Asked to stop, it still empties the queue.
    void Serve(std::stop_token stop)
    {
        std::unique_lock lock(Mutex);
        while (Arrived.wait(lock, stop, [&] { return !Queue.empty(); })) {
            const Job job = std::move(Queue.front());
            Queue.pop_front();
            // Unlocked during the work, so that other threads can take jobs and new ones can be
            // queued.
            lock.unlock();
            job._state->Work();
            lock.lock();
        }
    }
};

Workers::Workers(Mode mode) : _pool(std::make_unique<Pool>())
{
    SetMode(mode);
}

Workers::~Workers() = default;

void Workers::SetMode(Mode mode)
{
    _pool->CurrentMode = mode;
}

Job Workers::Run(std::function<void()> job)
{
    return ForEach(1, 1, [job = std::move(job)](int) { job(); });
}

Job Workers::ForEach(int count, int batch, std::function<void(int index)> job, Job after)
{
    Job handle;
    handle._state = std::make_shared<Job::State>();
    handle._state->Body = std::move(job);
    handle._state->Count = std::max(count, 0);
    handle._state->Batch = std::max(batch, 1);
    handle._state->After = std::move(after._state);

    switch (_pool->CurrentMode) {
    case Mode::Threads:
        _pool->Enqueue(handle);
        break;
    case Mode::InsideCall:
        // An error doesn't leave this call; as in the other modes it waits for `Wait`.
        handle._state->Finish();
        break;
    case Mode::HeldBack:
        _pool->Held.push_back(handle);
        break;
    }
    return handle;
}

void Workers::Then(Job job, std::function<void()> continuation)
{
    _pool->Continuations.push_back({std::move(job), std::move(continuation)});
}

int Workers::ReleaseHeld()
{
    const std::vector<Job> held = std::exchange(_pool->Held, {});
    for (const Job& job : held)
        job._state->Finish();
    return static_cast<int>(held.size());
}

void Workers::RunContinuations()
{
    // Continuations that a continuation adds wait for the next frame.
    auto& waiting = _pool->Continuations;
    const auto isUnderWay = [](const Pool::Continuation& continuation) { return !continuation.Awaited.IsDone(); };
    // Also true for an empty list. Otherwise the list is taken out whole, and unfinished entries
    // are put back.
    if (std::ranges::all_of(waiting, isUnderWay))
        return;

    for (auto& continuation : std::exchange(waiting, {})) {
        if (isUnderWay(continuation))
            waiting.push_back(std::move(continuation));
        else
            Guarded("a job's continuation", continuation.Call);
    }
}

void Workers::FinishRunningJobs()
{
    // Destroying a `jthread` asks it to stop and joins it, and `Serve` empties the queue first.
    // The next `Enqueue` starts new threads. Jobs in `Held` stay where they are.
    _pool->Threads.clear();
}

} // namespace Platform
