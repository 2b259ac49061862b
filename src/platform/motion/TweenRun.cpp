/*
 * Plays tweens against a clock of seconds. `StepTweens` hands each scheduled run the frame's
 * seconds, `Advance` adds them to the run's clock, and `PlayTo` turns the clock into a round and a
 * moment within it, which the subclass displays in `Show`. A run leaves its living state once,
 * through `End`. Steps that may reach a callback go through `WhileHeld`, so what they use is
 * released when the outermost has returned.
 */
#include "platform/motion/TweenRun.h"

#include "platform/core/Log.h"
#include "platform/core/RunState.h"
#include "platform/host/Clock.h"

#include <cmath>
#include <limits>

namespace Platform {

TweenRun::TweenRun(Referable* target, const Motion& motion) : _motion(motion)
{
    if (target)
        BindTo(*target);
}

double TweenRun::Length() const
{
    if (_motion.Rounds == Motion::Endless)
        return std::numeric_limits<double>::infinity();
    // The rest after the last round counts too: delay 1, three rounds of 2 seconds and rests of
    // 0.5 give 1 + 3 * 2.5 = 8.5.
    return _motion.Delay + _motion.Rounds * (RoundSeconds() + _motion.Rest);
}

bool TweenRun::HasLostTarget() const
{
    // One dead target among several is enough; a run bound to none can't lose any.
    return std::ranges::any_of(_targets, [](const Ref<Referable>& target) { return !target; });
}

/// A callback may stop its own tween: what it stands on is released only when it has returned.
template <class Step> void TweenRun::WhileHeld(Step step)
{
    // Counting down in a destructor also covers a step that throws. In nested calls, such as `End`
    // inside `Advance`, the inner one leaves the count at 1 and releases nothing.
    struct Hold {
        TweenRun& Run;
        ~Hold()
        {
            if (--Run._holds == 0 && !Run.IsAlive()) {
                Run.Release();
                Run.EndCallbacks.clear();
            }
        }
    };
    ++_holds;
    const Hold hold{*this};
    step();
}

bool TweenRun::PlayTo(double seconds)
{
    if (HasLostTarget())
        return false;
    const double played = seconds - _motion.Delay;
    if (played < 0)
        return true;
    // Reached only when the delay is over, so `Begin` sees the target as it is then. `Rewind`
    // makes it run again.
    if (_round < 0) {
        _round = 0;
        Begin();
    }

    const double roundSeconds = RoundSeconds();
    const double period = roundSeconds + _motion.Rest;
    const bool isOver = seconds >= Length();
    // With delay 1, rounds of 2 and rests of 0.5, second 4 has played 3: round 1, 0.5 into it, or
    // shown at 1.5 on a way back. During a rest the minimum below holds the round's last moment.
    const long long round = isOver ? _motion.Rounds - 1 : period > 0 ? static_cast<long long>(played / period) : 0;
    // A long step that skips several rounds still calls `NextRound` once.
    if (round > _round) {
        _round = round;
        NextRound();
    }
    const double roundStart = round == 0 ? 0 : double(round) * period; // with an endless part the period is infinite
    const double intoRound = isOver ? roundSeconds : std::min(played - roundStart, roundSeconds);
    const bool isWayBack = _motion.BackAndForth && round % 2 == 1;
    return Show(isWayBack ? roundSeconds - intoRound : intoRound);
}

void TweenRun::Advance(float seconds)
{
    if (HasLostTarget())
        return End(Outcome::Stopped);
    if (IsPaused)
        return;

    _elapsed += seconds;
    WhileHeld([this] {
        if (!PlayTo(_elapsed))
            End(Outcome::Stopped);
        else if (_elapsed >= Length())
            End(Outcome::Completed);
    });
}

void TweenRun::SetProgress(float progress)
{
    // Counts within the first round, past the delay. Progress 1 doesn't end the run here; that is
    // left to `Advance`.
    _elapsed = _motion.Delay + Clamp01(progress) * RoundSeconds();
    WhileHeld([this] { PlayTo(_elapsed); });
}

void TweenRun::RunEndCallbacks() const
{
    for (size_t i = 0; i < EndCallbacks.size(); ++i)
        Guarded("tween callback", EndCallbacks[i]);
}

void TweenRun::End(Outcome outcome)
{
    if (!IsAlive())
        return;
    WhileHeld([&] {
        // Set before the callbacks, so one that ends its own run again changes nothing.
        _outcome = outcome;
        if (HasCompleted())
            RunEndCallbacks();
    });
    Over.Set();
}

namespace {

struct ScheduledTweens {
    struct Entry {
        std::shared_ptr<TweenRun> Run;
        int64_t StartFrame;
    };
    std::vector<Entry> Entries;

    ~ScheduledTweens()
    {
        for (const Entry& entry : Entries)
            entry.Run->End(TweenRun::Outcome::Stopped);
    }
};

} // namespace

void Schedule(std::shared_ptr<TweenRun> run)
{
    RunState<ScheduledTweens>().Entries.push_back({std::move(run), FrameTime().Index});
}

void StepTweens()
{
    auto& entries = RunState<ScheduledTweens>().Entries;
    const auto frame = FrameTime();
    // Runs scheduled by a callback wait beyond `count`. They may move the entries in memory, but
    // `run` refers to the tween itself, and nothing is erased before the loop is over.
    for (size_t i = 0, count = entries.size(); i < count; ++i) {
        TweenRun& run = *entries[i].Run;
        if (!run.IsAlive() || run.IsPart || entries[i].StartFrame == frame.Index)
            continue;
        try {
            run.Advance(run.IsUnscaled() ? frame.Unscaled : frame.Scaled);
        } catch (...) {
            Log::Exception(std::current_exception(), "tween");
            run.End(TweenRun::Outcome::Stopped);
        }
    }
    std::erase_if(entries, [](const auto& entry) { return !entry.Run->IsAlive() || entry.Run->IsPart; });
}

} // namespace Platform
