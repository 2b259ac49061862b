#pragma once

#include "platform/core/Fields.h"
#include "platform/core/Ref.h"

namespace Platform {

class SceneObject;
struct DescribedType;

/// A behaviour or a piece of data that hangs on a scene object. Overrides call their base first.
///
/// Order of life: `Created` once, when the object is first active in the hierarchy; `Enabled` each time it starts
/// working; `Started` once, in the first frame after that; `Disabled` each time it stops working, also before
/// `Destroyed`, which comes only if `Created` has run. What was never active has had no hook.
class Component : public Referable {
public:
    SceneObject& Object() const { return *_object; }

    /// Switched on, and its object active in the hierarchy.
    bool IsWorking() const;
    bool IsSwitchedOn() const { return _isSwitchedOn; }
    void SwitchOn(bool on);

    bool HasStarted() const { return _hasStarted; }
    const DescribedType& DescribedAs() const { return *_type; }

    /// Runs once the authored fields are bound, for inactive objects too.
    virtual void AfterLoad() { }

protected:
    virtual void Created() { }
    virtual void Enabled() { }
    virtual void Started() { }
    virtual void FixedStep(float /*seconds*/) { }
    virtual void Update() { }
    virtual void LateUpdate() { }
    virtual void Disabled() { }
    virtual void Destroyed() { }
    virtual void Paused(bool /*paused*/) { }
    virtual void Focused(bool /*focused*/) { }
    virtual void Quitting() { }

private:
    friend class SceneObject;
    friend class ComponentLife; // runs the hooks
    friend struct FrameHooks;

    SceneObject* _object = nullptr;
    const DescribedType* _type = nullptr;
    size_t _placeInType = 0; // in the list of its type's instances
    uint64_t _creation = 0; // counts up in the order in which `Created` ran
    bool _isSwitchedOn = true;
    bool _hasCreated = false;
    bool _isEnabled = false;
    bool _hasStarted = false;
    bool _isDestroyed = false;
};

/// Which of the per-frame hooks a class overrides; the others cost it nothing.
struct FrameHooks {
    bool FixedStep = false, Update = false, LateUpdate = false;

    template <class T> static constexpr FrameHooks Of()
    {
        // An inherited hook is a member of `Component`; an override is a member of another class, or out of reach.
        constexpr bool inheritsFixedStep =
            requires { requires std::is_same_v<decltype(&T::FixedStep), void (Component::*)(float)>; };
        constexpr bool inheritsUpdate =
            requires { requires std::is_same_v<decltype(&T::Update), void (Component::*)()>; };
        constexpr bool inheritsLateUpdate =
            requires { requires std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>; };
        return {!inheritsFixedStep, !inheritsUpdate, !inheritsLateUpdate};
    }
};

} // namespace Platform
