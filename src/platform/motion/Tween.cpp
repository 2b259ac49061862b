/*
 * Carries the handles and the run behind a tween. `StartTween` prepares an effect, wraps it in an
 * `EffectRun` and either schedules it or ends it on the spot. While it runs, the time within the
 * round becomes progress, then an eased share, which the effect writes. Handles share the run and
 * pass their calls on to it.
 */
#include "platform/motion/Tween.h"

#include "platform/core/Curve.h"
#include "platform/motion/TweenRun.h"

namespace Platform {

namespace {

/// A tween of one effect along an ease or a curve.
class EffectRun final : public TweenRun {
public:
    EffectRun(Referable* target, std::unique_ptr<TweenEffect> effect, const Motion& motion)
        : TweenRun(target, motion), _effect(std::move(effect))
    {
        if (motion.Shape)
            _shape = *motion.Shape;
        // The curve was copied above, so the pointer is dropped and the caller's curve need not
        // outlive this call.
        _motion.Shape = nullptr;
    }

    void Withdraw() override { _effect->Withdraw(); }

private:
    void Begin() override { _effect->Begin(); }
    void Release() override { _effect.reset(); }

    bool Show(double secondsIntoRound) override
    {
        // A round without length counts as finished, which also avoids dividing by zero.
        const float progress = RoundSeconds() > 0 ? static_cast<float>(secondsIntoRound / RoundSeconds()) : 1;
        _effect->Show(_shape ? _shape->Evaluate(progress) : Eased(_motion.Easing, progress));
        return true;
    }

    std::unique_ptr<TweenEffect> _effect;
    std::optional<Curve> _shape;
};

// Takes the pointer by value, so the run outlives the handle that was awaited. No run at all gives
// false.
Task<bool> EndOf(std::shared_ptr<TweenRun> run)
{
    if (run && run->IsAlive())
        co_await run->Over;
    co_return run && run->HasCompleted();
}

} // namespace

Tween StartTween(Referable* target, std::unique_ptr<TweenEffect> effect, const Motion& motion)
{
    effect->Prepare();
    // A delay alone is enough to be scheduled. Otherwise only the ease and shape are kept, so that
    // endless rounds or a rest can't keep a tween of no seconds going.
    const bool takesTime = motion.Seconds > 0 || motion.Delay > 0;
    auto run = std::make_shared<EffectRun>(
        target, std::move(effect), takesTime ? motion : Motion{.Easing = motion.Easing, .Shape = motion.Shape});
    if (takesTime)
        Schedule(run);
    else
        run->Advance(0);
    return Tween(std::move(run));
}

Tween Tween::OnEnd(std::function<void()> callback) const
{
    if (IsAlive())
        _run->EndCallbacks.push_back(std::move(callback));
    else if (_run && _run->HasCompleted())
        callback();
    return *this;
}

Tween Tween::For(Referable& owner) const
{
    if (IsAlive())
        _run->BindTo(owner);
    return *this;
}

bool Tween::IsAlive() const
{
    return _run && _run->IsAlive();
}

void Tween::Stop() const
{
    if (const auto run = _run) // a waiter may resume, and give this handle another tween
        run->End(TweenRun::Outcome::Stopped);
}

void Tween::Pause() const
{
    if (_run)
        _run->IsPaused = true;
}

void Tween::Resume() const
{
    if (_run)
        _run->IsPaused = false;
}

void Tween::SetProgress(float progress) const
{
    if (IsAlive())
        _run->SetProgress(progress);
}

Task<bool> Tween::operator co_await() const
{
    return EndOf(_run);
}

TweenSlot& TweenSlot::operator=(const Tween& newer)
{
    // The newer tween is in place before the former stops, because stopping may resume a waiter
    // that uses this slot. Assigning the tween already held stops it.
    const Tween former = *this;
    Tween::operator=(newer);
    former.Stop();
    return *this;
}

float Blend(float from, float to, float share)
{
    // The exact goal is returned at 1 because the sum can round: from 1e8 to 1 it would give 0.
    return share == 1 ? to : from + (to - from) * share;
}

Vec2 Blend(Vec2 from, Vec2 to, float share)
{
    return share == 1 ? to : from + (to - from) * share;
}

Vec3 Blend(Vec3 from, Vec3 to, float share)
{
    return share == 1 ? to : from + (to - from) * share;
}

Tween Vary(float from, float to, const Motion& motion, std::function<void(float)> step)
{
    struct Effect final : TweenEffect {
        // There is no `Withdraw` to match, so the callback has already had `From` once even if the
        // tween then joins a sequence.
        void Prepare() override { Step(From); }
        void Show(float eased) override { Step(Blend(From, To, eased)); }

        float From = 0, To = 0;
        std::function<void(float)> Step;
    };
    auto effect = std::make_unique<Effect>();
    effect->From = from;
    effect->To = to;
    effect->Step = std::move(step);
    return StartTween(nullptr, std::move(effect), motion);
}

} // namespace Platform
