#pragma once

#include "platform/tasks/Task.h"

#include <functional>
#include <memory>

namespace Platform {

/// Work handed to the workers. An empty one counts as done.
class Job {
public:
    bool IsDone() const;
    /// Lends a hand with what is left of this job, returns once it is done, and throws what it threw.
    void Wait() const;

private:
    friend class Workers;
    struct State;
    std::shared_ptr<State> _state;
};

/// Waits for a job without holding the frame, and throws what it threw.
Task<> Finished(Job job);

/// The threads beside the main one. Jobs touch disjoint data; they are handed in from the main thread.
class Workers {
public:
    enum class Mode {
        Threads,
        InsideCall,
        HeldBack, // until released or waited for; what is still held at the end never runs
    };

    explicit Workers(Mode mode);
    ~Workers();

    void SetMode(Mode mode);

    Job Run(std::function<void()> job);
    /// Runs `job(0)` to `job(count - 1)`, `batch` of them at a time, once `after` is done.
    Job ForEach(int count, int batch, std::function<void(int index)> job, Job after = {});
    /// Calls back on the main thread, at the first arrivals after the job's end.
    void Then(Job job, std::function<void()> continuation);

    /// Runs the jobs that were held back, and says how many they were.
    int ReleaseHeld();

    /// For the host: each frame, and before it takes down what jobs may be using.
    void RunContinuations();
    void FinishRunningJobs();

private:
    struct Pool;
    std::unique_ptr<Pool> _pool;
};

} // namespace Platform
