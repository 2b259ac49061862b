/*
 * Presents an opening on a pedestal that is used again for the next one. The aircraft is set
 * first, because its quality decides which particles play, and the clip then starts from its
 * beginning.
 */
#include "gacha/scene/GachaCinematicControllerV2.h"

#include "platform/graphics/WorldEffect.h"
#include "platform/scene/SceneObject.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

void GachaSlotControllerV2::PlayParticle()
{
    // Relies on the enum rising with quality, so that Epic and what lies above it share the grand
    // effect.
    const bool isGrand = Quality() >= AircraftQualityType::Epic;
    ParticleAcquireLegend->Object().SetActive(isGrand);
    ParticleAcquireNormal->Object().SetActive(!isGrand);
    (isGrand ? ParticleAcquireLegend : ParticleAcquireNormal)->Play();
}

Tween GachaSlotControllerV2::PlayPopFromBox(const SceneObject& start, const SceneObject& target)
{
    Move(Object(), start.Position(), target.Position(), {.Seconds = 0.5f});
    // Lasts as long as the move, so whoever waits for this tween has waited for both.
    return Scale(Object(), 0, 1, {.Seconds = 0.5f});
}

void GachaSlotControllerV2::Reset()
{
    Scale(Object(), 1.f, {.Seconds = 0.3f});
}

void GachaCinematicControllerV2::PlayGachaAnimation(const GachaV2::GachaSlotCinematicData& opening)
{
    SlotController->Object().SetActive(true);
    SlotController->ShowAircraft(opening.RewardItemId);
    SlotController->PlayParticle();
    Animation->SampleAnimationFirstFrame(ClipName);
    Animation->Play(ClipName);
}

void GachaCinematicControllerV2::HidePedestal()
{
    SlotController->Object().SetActive(false);
}

} // namespace AppLogic
