/*
 * Declares a draw scene with one pedestal, which is filled anew for each opening and lifted by an
 * animation clip. The scene takes its camera and background from GachaScene, and the pedestal
 * takes its aircraft and quality from GachaPedestal.
 */
#pragma once

#include "gacha/boxes/GachaProcessDataV2.h"
#include "gacha/scene/GachaPedestal.h"
#include "gacha/scene/GachaStage.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/motion/Tween.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

class GachaSlotControllerV2 final : public GachaPedestal {
public:
    template <class F> void Fields(F& f)
    {
        // This template hides the one of the base instead of overriding it, so the base's links
        // have to be passed on here.
        GachaPedestal::Fields(f);
        FIELDS(f, ParticleAcquireNormal, ParticleAcquireLegend);
    }

    void PlayParticle();
    Tween PlayPopFromBox(const SceneObject& start, const SceneObject& target);
    void Reset();

private:
    // Two effects serve the four qualities: Normal and Rare share the first, Epic and Legend the
    // second.
    Link<WorldEffect> ParticleAcquireNormal, ParticleAcquireLegend;
};

/// The scene of the boxes: one pedestal, from which the drawn aircraft rise in turn.
class GachaCinematicControllerV2 final : public GachaScene {
public:
    static constexpr std::string_view ClipName = "AircraftGacha";

    Link<SimpleAnimation> Animation;

    template <class F> void Fields(F& f)
    {
        GachaScene::Fields(f);
        FIELDS(f, SlotController, Animation);
    }

    void PlayGachaAnimation(const GachaV2::GachaSlotCinematicData& opening);
    void HidePedestal();

private:
    Link<GachaSlotControllerV2> SlotController;
};

} // namespace AppLogic
