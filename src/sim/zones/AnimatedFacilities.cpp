/*
 * Moves doors, particles and animations as a facility goes into or out of use. ShowUse walks the
 * facility's art controls, asks the subclass through TargetOf which component should answer for
 * the present look, and hands that component to React. Door controllers turn their door by a tween
 * and leave the particles to their subclass.
 */
#include "sim/zones/AnimatedFacilities.h"

#include "platform/core/Random.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "sim/zones/ArtControls.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {
namespace {

constexpr float SwingSeconds = 0.3f;

} // namespace

void CompartmentAnimController::PlayOpenAnim()
{
    const auto degrees = static_cast<float>(Host::Current().Random().Int(30, 75));
    // OutBack carries the door a little past the drawn angle before it settles there.
    _swing = TurnLocal(*DoorRoot, FromEuler({0, degrees, 0}), {.Seconds = SwingSeconds, .Easing = Ease::OutBack});
    ShowEffects(false);
}

void CompartmentAnimController::PlayCloseAnim()
{
    // This is the identity rotation, w first, so the door comes back to its unturned pose whatever
    // angle the last opening drew.
    _swing = TurnLocal(*DoorRoot, {1, 0, 0, 0}, {.Seconds = SwingSeconds, .Easing = Ease::OutCubic});
    ShowEffects(true);
}

void NursingRoomAnimController::ShowEffects(bool isShown)
{
    ObjParticle->SetActive(isShown);
}

void SmokingRoomAnimController::ShowEffects(bool isShown)
{
    ObjParticle1->SetActive(isShown);
    ObjParticle2->SetActive(isShown);
}

void AnimatedFacility::ShowUse(bool isInUse)
{
    for (const ArtControlUpgradable* control : _upgradableArts) {
        // Read anew on each call, since an upgrade can change the look. A control that shows none
        // is skipped.
        const ArtUpgradableItemLevelInfo* look = control->CurrentActiveArt();
        if (Component* target = look ? TargetOf(*control, *look->Art) : nullptr)
            React(*target, isInUse);
    }
}

Component* CompartmentFacility::TargetOf(const ArtControlUpgradable&, const SceneObject& look) const
{
    return look.Get<CompartmentAnimController>();
}

void CompartmentFacility::React(Component& target, bool isInUse) const
{
    // The cast isn't checked. It holds because each TargetOf of this class and its two subclasses
    // gives a CompartmentAnimController or a type derived from it.
    auto& door = static_cast<CompartmentAnimController&>(target);
    isInUse ? door.PlayCloseAnim() : door.PlayOpenAnim();
}

Component* NursingRoomFacility::TargetOf(const ArtControlUpgradable&, const SceneObject& look) const
{
    return look.Get<NursingRoomAnimController>();
}

Component* SmokingRoomFacility::TargetOf(const ArtControlUpgradable&, const SceneObject& look) const
{
    return look.Get<SmokingRoomAnimController>();
}

Component* DanceMachineFacility::TargetOf(const ArtControlUpgradable& control, const SceneObject&) const
{
    // This controller sits on the control's own object and not on the look, so it stays the same
    // one through all levels.
    return control.Object().Get<DanceMachineAnimController>();
}

void DanceMachineFacility::React(Component& target, bool isInUse) const
{
    static_cast<DanceMachineAnimController&>(target).ObjParticle->SetActive(isInUse);
}

Component* BasketballMachineFacility::TargetOf(const ArtControlUpgradable&, const SceneObject& look) const
{
    return look.FirstBelow<SimpleAnimation>();
}

void BasketballMachineFacility::React(Component& target, bool isInUse) const
{
    auto& player = static_cast<SimpleAnimation&>(target);
    player.SwitchOn(isInUse);
    if (!isInUse && player.AutoPlayClip) // or the ball would hang in the air
        player.AutoPlayClip->Pose(player.Object(), 0);
}

} // namespace AppLogic
