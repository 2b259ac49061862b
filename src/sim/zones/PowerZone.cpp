/*
 * Listens for changes in total power generation and consumption, and shows or hides the mark until
 * generation reaches the limit that ends the watch.
 */
#include "sim/zones/PowerZone.h"

#include "framework/messages/MessageSystem.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"

namespace AppLogic {

void PowerZone::Init(DevZoneModel& model)
{
    DevZone::Init(model);
    // Without a mark nothing is registered, which is why CheckPower can use the mark unchecked.
    if (!NoPowerMark)
        return;
    NoPowerMark->SetActive(false);
    MessageSystem::Register<TotalPowerGenerationUpdateEvent>(this, &PowerZone::CheckPower);
    MessageSystem::Register<TotalElectricityConsumptionUpdateEvent>(this, &PowerZone::CheckPower);
}

void PowerZone::Destroyed()
{
    DevZone::Destroyed();
    // Also runs when CheckPower has already unregistered or Init never registered.
    StopWatchingPower();
}

void PowerZone::CheckPower()
{
    const SimManager& sim = SimManager::Instance();
    const auto generation = static_cast<float>(sim.TotalPowerGenerationCache());
    const auto consumption = static_cast<float>(sim.TotalElectricityConsumptionCache());
    const bool isYoung = sim.TotalPowerGenerationCache() < NoPowerHintDisableThreshold;
    // With a hint threshold of 0.8 and a generation of 100, the mark shows from a consumption of
    // 80. Once generation reaches the disabling limit, this hides it before the watch ends.
    NoPowerMark->SetActive(isYoung && NoPowerHintThreshold * generation <= consumption);
    if (!isYoung)
        StopWatchingPower();
}

void PowerZone::StopWatchingPower()
{
    MessageSystem::UnRegister<TotalPowerGenerationUpdateEvent>(this, &PowerZone::CheckPower);
    MessageSystem::UnRegister<TotalElectricityConsumptionUpdateEvent>(this, &PowerZone::CheckPower);
}

} // namespace AppLogic
