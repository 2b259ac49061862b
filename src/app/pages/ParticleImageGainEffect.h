/*
 * Pairs the config for gain effects, one shared template plus a sprite for each FlyEffectsType,
 * with an effect that plays such a sprite as particles.
 */
#pragma once

#include "app/pages/CurrencyGainEffectBase.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/scene/Template.h"
#include "platform/ui/pictures/UiParticles.h"

namespace AppLogic {

struct CurrencyGainEffectConfig final : GameConfig<CurrencyGainEffectConfig> {
    AssetLink<Template> Effect; // carries a `CurrencyGainEffectBase`, and serves every kind
    OrderedMap<FlyEffectsType, AssetLink<Sprite>> CurrencyGainEffectDic;

    template <class F> void Fields(F& f) { FIELDS(f, Effect, CurrencyGainEffectDic); }
};

/// The icons are particles that an attractor draws in.
class ParticleImageGainEffect final : public CurrencyGainEffectBase {
public:
    Link<UiParticles> MainParticle;
    Link<SceneObject> EndTarget;

    template <class F> void Fields(F& f) { FIELDS(f, MainParticle, EndTarget); }

    // Call this before Play: it moves EndTarget onto the target, which Play does not do. The
    // position is taken once, so a target that moves later is not followed.
    void Init(
        const SceneObject& target, std::function<void()> onDataChange, std::function<void()> onEffectFinish) override;
    void Play(Sprite* icon) override;

protected:
    void Created() override;
};

} // namespace AppLogic
