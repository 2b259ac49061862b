#pragma once

#include "platform/core/Math.h"
#include "platform/core/Ref.h"
#include "platform/motion/Motion.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <memory>
#include <optional>

namespace Platform {

class SceneObject;
class TweenRun;

/// A handle to something that moves. Copies mean the same tween; it is safe for ever, and letting go stops nothing.
/// Starting a tween never stops another one: keep a `TweenSlot` where the newer replaces the older.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : _run(std::move(run)) { }

    /// Runs `callback` when the tween has run to its end, at once if it already has. Never after `Stop`.
    Tween OnEnd(std::function<void()> callback) const;

    /// Ends the tween silently once `owner` is destroyed or back in its pool. For callbacks that capture it.
    Tween For(Referable& owner) const;

    bool IsAlive() const;
    void Stop() const;
    void Pause() const;
    void Resume() const;
    void SetProgress(float progress) const; // of one round, 0 to 1; writes the value at once

    /// Resumes however the tween ends, and tells whether it ran to its end.
    Task<bool> operator co_await() const;

protected:
    friend class Sequence;

    std::shared_ptr<TweenRun> _run;
};

/// Holds the one tween that may run in some place: assigning another stops the former.
class TweenSlot : public Tween {
public:
    TweenSlot() = default;
    TweenSlot(const TweenSlot&) = delete;
    TweenSlot& operator=(const TweenSlot&) = delete;
    TweenSlot& operator=(const Tween& newer);
};

/// What a tween does to the thing that it moves.
class TweenEffect {
public:
    virtual ~TweenEffect() = default;

    virtual void Prepare() { } // as the tween is made
    virtual void Withdraw() { } // it has joined a sequence: undo `Prepare`
    virtual void Begin() { } // its turn has come
    virtual void Show(float eased) = 0;
};

/// Starts a tween of any effect. It ends silently when `target` (may be none) goes dead.
Tween StartTween(Referable* target, std::unique_ptr<TweenEffect> effect, const Motion& motion);

// `share` may lie outside 0 to 1, since some eases overshoot.
float Blend(float from, float to, float share);
Vec2 Blend(Vec2 from, Vec2 to, float share);
Vec3 Blend(Vec3 from, Vec3 to, float share);

/// Moves a property of `target` that `read()` gives and `write(value)` sets. Without `from` it starts from the value
/// found when its turn comes. The tween functions of single properties are made of this.
template <class Value, class Read, class Write>
Tween VaryProperty(Referable& target, std::optional<Value> from, Value to, const Motion& motion, Read read, Write write)
{
    struct Effect final : TweenEffect {
        Effect(std::optional<Value> from, Value to, Read read, Write write)
            : GivenStart(from), End(to), Get(std::move(read)), Set(std::move(write))
        {
        }
        void Prepare() override
        {
            Start = Get();
            if (GivenStart)
                Set(*GivenStart);
        }
        void Withdraw() override { Set(Start); }
        void Begin() override { Start = GivenStart ? *GivenStart : Get(); }
        void Show(float eased) override { Set(Blend(Start, End, eased)); }

        std::optional<Value> GivenStart;
        Value Start{}, End;
        Read Get;
        Write Set;
    };
    return StartTween(&target, std::make_unique<Effect>(from, to, std::move(read), std::move(write)), motion);
}

/// Any number through a callback, which gets `from` at once. Add `.For(owner)` when `step` captures one.
Tween Vary(float from, float to, const Motion& motion, std::function<void(float)> step);

Tween Scale(SceneObject& object, Vec3 to, const Motion& motion);
Tween Scale(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion);
Tween Scale(SceneObject& object, float to, const Motion& motion); // all axes alike
Tween Scale(SceneObject& object, float from, float to, const Motion& motion);
Tween ScaleX(SceneObject& object, float to, const Motion& motion);
Tween ScaleX(SceneObject& object, float from, float to, const Motion& motion);

Tween Move(SceneObject& object, Vec3 to, const Motion& motion); // in the world
Tween Move(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion);
Tween MoveLocal(SceneObject& object, Vec3 to, const Motion& motion);
Tween MoveLocal(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion);

Tween TurnLocal(SceneObject& object, const Quat& to, const Motion& motion);
Tween TurnEuler(SceneObject& object, Vec3 to, const Motion& motion); // local degrees as they are: -1440 is four turns
Tween TurnEuler(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion);

struct Shake {
    Vec3 Strength{0}; // degrees
    float Frequency = 10; // swings to one side in a second
    bool FallsOff = true;
};

/// Rocks the object about its local rotation and leaves it as it was. The motion's ease is not used.
Tween ShakeRotation(SceneObject& object, const Shake& shake, const Motion& motion);

} // namespace Platform
