/*
 * Shows a currency gain as flying particles: Init moves the end point onto the target, Play starts
 * the particles with the given icon, and their first arrival and their stop trigger ChangeData and
 * FinishEffect.
 */
#include "app/pages/ParticleImageGainEffect.h"

namespace AppLogic {

void ParticleImageGainEffect::Created()
{
    MainParticle->FirstArrived.Add([this] { ChangeData(); });
    MainParticle->Stopped.Add([this] { FinishEffect(); });
}

void ParticleImageGainEffect::Init(
    const SceneObject& target, std::function<void()> onDataChange, std::function<void()> onEffectFinish)
{
    CurrencyGainEffectBase::Init(target, std::move(onDataChange), std::move(onEffectFinish));
    EndTarget->SetPosition(target.Position());
}

void ParticleImageGainEffect::Play(Sprite* icon)
{
    MainParticle->SetSprite(icon);
    MainParticle->Play();
}

} // namespace AppLogic
