#pragma once

#include "platform/motion/Tween.h"
#include "platform/tasks/Waits.h"

#include <algorithm>
#include <vector>

namespace Platform {

/// The state behind a `Tween` handle: a clock over some rounds, and who wants to hear of the end.
class TweenRun {
public:
    enum class Outcome { None, Completed, Stopped };

    TweenRun(Referable* target, const Motion& motion);
    virtual ~TweenRun() = default;

    bool IsAlive() const { return _outcome == Outcome::None; }
    bool HasCompleted() const { return _outcome == Outcome::Completed; }
    bool IsUnscaled() const { return _motion.Unscaled; }
    double Length() const; // with delay and rests; infinite when endless

    void Advance(float seconds); // by the frame loop
    void SetProgress(float progress);
    void End(Outcome outcome);

    /// Shows the moment `seconds` after the start. False when a target has died.
    bool PlayTo(double seconds);
    virtual void Rewind() { _round = -1; }
    virtual void Withdraw() { }

    void BindTo(Referable& owner) { _targets.emplace_back(owner); }
    void RunEndCallbacks() const;

    bool IsPaused = false;
    bool IsPart = false; // a sequence plays it
    std::vector<std::function<void()>> EndCallbacks;
    Signal Over;

protected:
    virtual void Begin() { }
    virtual void NextRound() { }
    virtual bool Show(double secondsIntoRound) = 0;
    virtual double RoundSeconds() const { return std::max(_motion.Seconds, 0.f); }
    virtual void Release() = 0; // lets go of callbacks, which may hold the tween's own handle

    Motion _motion;

private:
    bool HasLostTarget() const;
    template <class Step> void WhileHeld(Step step);

    std::vector<Ref<Referable>> _targets;
    double _elapsed = 0;
    long long _round = -1; // -1: its turn hasn't come
    int _holds = 0; // calls in progress that still use what `Release` frees
    Outcome _outcome = Outcome::None;
};

/// Hands a new run to the frame loop, which steps it from the next frame on.
void Schedule(std::shared_ptr<TweenRun> run);

/// Once a frame, after the tasks: advances all tweens, sequences and timelines in order of start.
void StepTweens();

} // namespace Platform
