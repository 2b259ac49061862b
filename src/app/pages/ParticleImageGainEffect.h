#pragma once

#include "app/pages/CurrencyGainEffectHelper.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/scene/Template.h"
#include "platform/ui/pictures/UiParticles.h"

namespace AppLogic {

struct CurrencyGainEffectConfig final : GameConfig<CurrencyGainEffectConfig> {
    AssetLink<Template> Effect; // carries a `ParticleImageGainEffect`, and serves every kind
    OrderedMap<FlyEffectsType, AssetLink<Sprite>> CurrencyGainEffectDic;

    template <class F> void Fields(F& f)
    {
        f("Effect", Effect);
        f("CurrencyGainEffectDic", CurrencyGainEffectDic);
    }
};

/// One pooled flight of icons. It goes back to its pool when the last has landed.
class ParticleImageGainEffect final : public Component {
public:
    Link<UiParticles> MainParticle;
    Link<SceneObject> EndTarget;

    template <class F> void Fields(F& f)
    {
        f("MainParticle", MainParticle);
        f("EndTarget", EndTarget);
    }

    void Play(Sprite* icon, Vec3 end, std::function<void()> onDataChange, std::function<void()> onEffectFinish);

protected:
    void Created() override;

private:
    void FinishEffect();

    std::function<void()> _onDataChange, _onEffectFinish;
};

} // namespace AppLogic
