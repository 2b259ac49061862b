#include "app/pages/ParticleImageGainEffect.h"

#include "platform/host/Host.h"
#include "platform/scene/Pools.h"

namespace AppLogic {

void ParticleImageGainEffect::Created()
{
    MainParticle->FirstArrived.Add([this] { _onDataChange(); });
    MainParticle->Stopped.Add([this] { FinishEffect(); });
}

void ParticleImageGainEffect::Play(
    Sprite* icon, Vec3 end, std::function<void()> onDataChange, std::function<void()> onEffectFinish)
{
    _onDataChange = std::move(onDataChange);
    _onEffectFinish = std::move(onEffectFinish);
    EndTarget->SetPosition(end);
    MainParticle->SetSprite(icon);
    MainParticle->Play();
}

void ParticleImageGainEffect::FinishEffect()
{
    Host::Current().Pools().GiveBack(Object());
    if (_onEffectFinish)
        _onEffectFinish();
}

} // namespace AppLogic
