/*
 * Plays other tweens and callbacks at set times within one run. The builder methods of `Sequence`
 * only lay parts out on a time line, by moving the start of the current group and the total
 * length. `Show` then walks the parts on each step and gives every one that is due its own local
 * time. Looping finishes the round first and then rewinds all parts.
 */
#include "platform/motion/Sequence.h"

#include "platform/core/Log.h"
#include "platform/motion/TweenRun.h"

namespace Platform {

namespace {

class SequenceRun final : public TweenRun {
public:
    explicit SequenceRun(SequenceOptions options)
        : TweenRun(nullptr, {.Unscaled = options.Unscaled, .Rounds = options.Endless ? Motion::Endless : 1})
    {
    }

    /// Begins a new group after everything so far.
    void Append(double seconds)
    {
        // With 0.5 seconds so far, a wait of 2 starts its group at 0.5 and ends at 2.5. Parts
        // joined next start at 0.5, beside the wait.
        _groupStart = _length;
        _length += seconds;
    }

    void Join(std::shared_ptr<TweenRun> part, double offset)
    {
        if (!part || !part->IsAlive())
            return;
        part->IsPart = true;
        // Takes back what the part wrote when it was made, such as its start value, which mustn't
        // show before its turn.
        part->Withdraw();
        const double start = _groupStart + offset;
        _length = std::max(_length, start + part->Length());
        _parts.push_back({.Start = start, .Run = std::move(part)});
    }

    void Join(std::function<void()> call) { _parts.push_back({.Start = _groupStart, .Call = std::move(call)}); }

    void Rewind() override
    {
        TweenRun::Rewind();
        RewindParts();
    }

private:
    struct Part {
        double Start = 0;
        std::shared_ptr<TweenRun> Run; // or
        std::function<void()> Call;
        bool IsDone = false;
    };

    double RoundSeconds() const override { return _length; }

    void NextRound() override
    {
        // Completes parts that the last step didn't reach or finish, so that none loses its end or
        // its callback to the rewind.
        Show(_length);
        RewindParts();
    }

    bool Show(double seconds) override
    {
        // Checks `IsAlive` before each part, because a callback may have stopped the sequence,
        // which empties the list.
        for (size_t i = 0; i < _parts.size() && IsAlive(); ++i) {
            if (!_parts[i].IsDone && seconds >= _parts[i].Start && !Play(_parts[i], seconds))
                return false;
        }
        return true;
    }

    static bool Play(Part& part, double seconds)
    {
        if (!part.Run) {
            // Marked before the call, so that the callback can't be started again from within
            // itself.
            part.IsDone = true;
            Guarded("tween callback", part.Call);
            return true;
        }
        TweenRun& run = *part.Run;
        if (!run.IsAlive())
            return true;
        // A part of 2 seconds that starts at 1.5 is given 0.75 at 2.25, and exactly 2 at 3.7, so
        // it lands on its last value. The next part, starting at 3.5, gets the remaining 0.2 in
        // the same pass.
        part.IsDone = seconds >= part.Start + run.Length();
        if (!run.PlayTo(part.IsDone ? run.Length() : seconds - part.Start))
            return false;
        if (part.IsDone)
            run.RunEndCallbacks();
        return true;
    }

    void RewindParts()
    {
        for (Part& part : _parts) {
            part.IsDone = false;
            if (part.Run)
                part.Run->Rewind();
        }
    }

    void Release() override
    {
        for (const Part& part : std::exchange(_parts, {})) {
            if (part.Run)
                part.Run->End(Outcome::Stopped);
        }
    }

    std::vector<Part> _parts;
    double _groupStart = 0;
    double _length = 0;
};

SequenceRun& AsSequence(const std::shared_ptr<TweenRun>& run)
{
    // The cast rests on the `Sequence` constructor, which puts a `SequenceRun` into the handle.
    return static_cast<SequenceRun&>(*run);
}

} // namespace

Sequence::Sequence(SequenceOptions options) : Tween(std::make_shared<SequenceRun>(options))
{
    Schedule(_run);
}

Sequence& Sequence::Then(const Tween& part)
{
    return Wait(0).With(part);
}

Sequence& Sequence::With(const Tween& part, float offsetSeconds)
{
    AsSequence(_run).Join(part._run, offsetSeconds);
    return *this;
}

Sequence& Sequence::Wait(float seconds)
{
    AsSequence(_run).Append(std::max(seconds, 0.f));
    return *this;
}

Sequence& Sequence::Call(std::function<void()> callback)
{
    Wait(0);
    AsSequence(_run).Join(std::move(callback));
    return *this;
}

} // namespace Platform
