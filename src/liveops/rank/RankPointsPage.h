#pragma once

#include "app/Prelude.h"
#include "liveops/rank/RankPhaseView.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/UiParticles.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Shows over any page what an upgrade has earned. It stays open for good, and is only switched on and off.
class RankPointsPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, Phase, EndPos, ParticleEffect, RewardScaleCurve);
    }

    /// The bar fills from `oldProcess` to where it stands now.
    void ShowProgressAnim(SceneObject& startTransform, float oldProcess);
    bool OnMobileNativeBackEvent() override { return true; }

private:
    Link<RankPhaseView> Phase;
    Link<SceneObject> EndPos;
    Link<UiParticles> ParticleEffect;
    Curve RewardScaleCurve;
    TweenSlot _progressTweenSequence;
};

} // namespace AppLogic
