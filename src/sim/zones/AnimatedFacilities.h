/*
 * Declares facilities that react to being used, and the components on their art that carry the
 * reaction out. AnimatedFacility turns the start and the end of use into one call with a flag.
 * Subclasses pick a component in TargetOf and act on it in React, and the two must agree on its
 * type, because React casts without a check.
 */
#pragma once

#include "platform/motion/Tween.h"
#include "sim/zones/Facility.h"

namespace AppLogic {

/// A door that closes behind a passenger and swings open when it leaves.
class CompartmentAnimController : public Component {
public:
    Link<SceneObject> DoorRoot;

    template <class F> void Fields(F& f) { FIELDS(f, DoorRoot); }

    void PlayOpenAnim();
    void PlayCloseAnim();

private:
    // Gets true when the door closes, so effects run while the compartment is in use. Empty here,
    // so a plain compartment only moves its door.
    virtual void ShowEffects(bool /*isShown*/) { }

    // Opening and closing write to the same slot, so it holds just the latest turn.
    TweenSlot _swing;
};

class NursingRoomAnimController final : public CompartmentAnimController {
public:
    Link<SceneObject> ObjParticle;

    // Names DoorRoot again because this template hides the base's Fields and doesn't call it; left
    // out, the door would not be listed for this type.
    template <class F> void Fields(F& f) { FIELDS(f, DoorRoot, ObjParticle); }

private:
    void ShowEffects(bool isShown) override;
};

class SmokingRoomAnimController final : public CompartmentAnimController {
public:
    Link<SceneObject> ObjParticle1, ObjParticle2;

    template <class F> void Fields(F& f) { FIELDS(f, DoorRoot, ObjParticle1, ObjParticle2); }

private:
    void ShowEffects(bool isShown) override;
};

class DanceMachineAnimController final : public Component {
public:
    Link<SceneObject> ObjParticle;

    template <class F> void Fields(F& f) { FIELDS(f, ObjParticle); }
};

/// A facility whose art answers every start and end of use, at whichever of its points.
class AnimatedFacility : public Facility {
public:
    void OnInteractionPointStartUse() final { ShowUse(true); }
    void OnInteractionPointEndUse() final { ShowUse(false); }

    /// What it works on while the control shows that look; may be none.
    virtual Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const = 0;

private:
    void ShowUse(bool isInUse);
    virtual void React(Component& target, bool isInUse) const = 0;
};

class CompartmentFacility : public AnimatedFacility {
public:
    // Left open to overriding, since nursing and smoking rooms look for their own controller type.
    Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const override;

private:
    // Final, so the rooms below share one handling of the door and differ only in the controller
    // they find.
    void React(Component& target, bool isInUse) const final;
};

class NursingRoomFacility final : public CompartmentFacility {
public:
    Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const override;
};

class SmokingRoomFacility final : public CompartmentFacility {
public:
    Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const override;
};

class DanceMachineFacility final : public AnimatedFacility {
public:
    Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const override;

private:
    void React(Component& target, bool isInUse) const override;
};

class BasketballMachineFacility final : public AnimatedFacility {
public:
    Component* TargetOf(const ArtControlUpgradable& control, const SceneObject& look) const override;

private:
    void React(Component& target, bool isInUse) const override;
};

} // namespace AppLogic
