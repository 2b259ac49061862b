/*
 * Builds the tweens that scale, move, turn and shake a scene object. Most functions pass a getter
 * and a setter to `VaryObject`, which wraps them for `VaryProperty`; the x scale has its own
 * helper, and `ShakeRotation` starts a `ShakeEffect`. Overloads without a `from` pass an empty
 * optional. The lambdas and the effect keep a plain reference to the object and don't own it,
 * which is why the object is also handed over with each tween.
 */
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"

#include <cmath>
#include <numbers>

namespace Platform {

namespace {

/// Moves the property behind a getter and a setter of the object.
template <class Value, class Getter>
Tween VaryObject(SceneObject& object, Getter get, void (SceneObject::*set)(const Value&),
    std::type_identity_t<std::optional<Value>> from, const Value& to, const Motion& motion)
{
    // `Value` is deduced from the setter and `to` alone. `type_identity_t` keeps `from` out of it,
    // so callers can pass `std::nullopt` or a plain value.
    return VaryProperty<Value>(
        object, from, to, motion, [&object, get] { return (object.*get)(); },
        [&object, set](const Value& value) { (object.*set)(value); });
}

Tween VaryScaleX(SceneObject& object, std::optional<float> from, float to, const Motion& motion)
{
    // The setter takes all three axes, so y and z are read afresh at each step; a change made to
    // them meanwhile is kept.
    return VaryProperty<float>(
        object, from, to, motion, [&object] { return object.LocalScale().x; },
        [&object](float x) { object.SetLocalScale({x, object.LocalScale().y, object.LocalScale().z}); });
}

class ShakeEffect final : public TweenEffect {
public:
    // A swing is half a wave, out and back to rest. Frequency 10 over 0.5 seconds gives 5 swings;
    // a whole number lets the sine end near zero, and the minimum of 1 keeps a very short shake
    // visible.
    ShakeEffect(SceneObject& object, const Shake& shake, float seconds)
        : _object(object), _shake(shake), _swings(std::max(1.f, std::round(shake.Frequency * seconds)))
    {
    }

private:
    // Every swing is added to these angles, not to the current ones, so the offsets don't pile up.
    void Begin() override { _rest = _object.LocalEuler(); }

    void Show(float progress) override
    {
        // The sine of a multiple of pi isn't exactly 0 in floats, so the end is set to 0 and the
        // object returns exactly to its rest. With 5 swings, strength 10 and falling off, progress
        // 0.1 gives 10 * 1 * 0.9 = 9.
        const float swing = progress < 1 ? std::sin(progress * _swings * std::numbers::pi_v<float>) : 0;
        _object.SetLocalEuler(_rest + _shake.Strength * swing * (_shake.FallsOff ? 1 - progress : 1));
    }

    SceneObject& _object;
    Shake _shake;
    float _swings;
    Vec3 _rest{0};
};

} // namespace

Tween Scale(SceneObject& object, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, std::nullopt, to, motion);
}

Tween Scale(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, from, to, motion);
}

Tween Scale(SceneObject& object, float to, const Motion& motion)
{
    return Scale(object, Vec3(to), motion);
}

Tween Scale(SceneObject& object, float from, float to, const Motion& motion)
{
    return Scale(object, Vec3(from), Vec3(to), motion);
}

Tween ScaleX(SceneObject& object, float to, const Motion& motion)
{
    return VaryScaleX(object, std::nullopt, to, motion);
}

Tween ScaleX(SceneObject& object, float from, float to, const Motion& motion)
{
    return VaryScaleX(object, from, to, motion);
}

Tween Move(SceneObject& object, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::Position, &SceneObject::SetPosition, std::nullopt, to, motion);
}

Tween Move(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::Position, &SceneObject::SetPosition, from, to, motion);
}

Tween MoveLocal(SceneObject& object, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, std::nullopt, to, motion);
}

Tween MoveLocal(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, from, to, motion);
}

Tween TurnLocal(SceneObject& object, const Quat& to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, std::nullopt, to, motion);
}

Tween TurnEuler(SceneObject& object, Vec3 to, const Motion& motion)
{
    return VaryObject(object, &SceneObject::LocalEuler, &SceneObject::SetLocalEuler, std::nullopt, to, motion);
}

Tween TurnEuler(SceneObject& object, Vec3 from, Vec3 to, const Motion& motion)
{
    // The ends are three angles rather than a rotation, so two that lie a full turn apart remain
    // different, which the quaternion of `TurnLocal` can't express.
    return VaryObject(object, &SceneObject::LocalEuler, &SceneObject::SetLocalEuler, from, to, motion);
}

Tween ShakeRotation(SceneObject& object, const Shake& shake, const Motion& motion)
{
    // The effect reads progress as evenly passing time: an easing would crowd the swings together
    // at one end. The other settings of the motion stay as the caller gave them.
    Motion steady = motion;
    steady.Easing = Ease::Linear;
    steady.Shape = nullptr;
    return StartTween(&object, std::make_unique<ShakeEffect>(object, shake, motion.Seconds), steady);
}

} // namespace Platform
