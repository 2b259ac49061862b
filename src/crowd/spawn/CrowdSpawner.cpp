/*
 * Decides when and where a crowd appears and starts the effect that brings it in. Facility
 * spawners with the same owner form a group, whose first member runs the wave clock and picks a
 * random unlocked member for each wave; ad and password spawners wait for their messages.
 * SpawnOneWave puts an effect in the list, Tick drives it until it is done, and OnSpawn sends an
 * actor into the flow graph. Init and UnInit enclose a run of the map, and UnInit clears the
 * unlock and first-of-group flags.
 */
#include "crowd/spawn/CrowdSpawner.h"

#include "app/utility/ConditionUtility.h"
#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/JunctionNodes.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "progression/guides/TutorialManager.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/Facility.h"
#include "sim/zones/FacilityModel.h"

#include <limits>

namespace AppLogic {
namespace {

constexpr int LongestFirstWait = 9; // seconds, so that spawners don't start together
constexpr float AdCrowdCameraSize = 25;

// A time of 10 becomes one between 8 and 12. The factor stays above zero, so an infinite time
// stays infinite.
double StaggeredTime(double time)
{
    return time * (1 + RandomIn({-1, 1}) * 0.2);
}

} // namespace

void CrowdSpawner::Init()
{
    if (SpawnMethod != CrowdSpawnMethod::SpawnedByFacility)
        return;

    // Subscriptions are added without emptying the list first; UnInit does that, so it has to run
    // before the next Init.
    _whileOnMap.push_back(MessageSystem::Subscribe<ConditionUpdateEvent>([this] { TryUnlocked(); }));
    _whileOnMap.push_back(MessageSystem::Subscribe<DevZoneUpgradeEvent>([this] { OnDevZoneUpgrade(); }));
    _whileOnMap.push_back(MessageSystem::Subscribe<FacilityUpgradeEvent>([this](const FacilityUpgradeEvent& upgrade) {
        if (OwnerFacility && OwnerFacility == upgrade.FacilityModel->RefController()) {
            TryUnlocked();
            CalculateCustomerWaveData();
        }
    }));
    TryUnlocked();
    CalculateCustomerWaveData();
}

void CrowdSpawner::UnInit()
{
    _whileOnMap.clear();
    _isUnlocked = _isGroupFirst = false;
    // The list is emptied before the first effect goes back, so it never refers to an object that
    // is already in the pool.
    for (const Ref<CrowdSpawnerEffect>& effect : std::exchange(_effectList, {}))
        Host::Current().Pools().GiveBack(effect->Object());
}

void CrowdSpawner::Enabled()
{
    switch (SpawnMethod) {
    case CrowdSpawnMethod::SpawnedByFacility:
        // A spawner unlocked while it was switched off could not become first at that moment, so
        // it tries again here.
        TrySetSpawnerGroupFirst();
        break;
    case CrowdSpawnMethod::SpawnedByAd:
        Listen<SpawnAdCrowd>([this](const SpawnAdCrowd& ad) { OnSpawnAdCrowd(ad); });
        break;
    case CrowdSpawnMethod::SpawnedByPassword:
        Listen<SpawnByPasswordEvent>([this](const SpawnByPasswordEvent& trigger) {
            if (trigger.Password == CrowdSpawnPassword)
                SpawnOneWave(trigger.CrowdNum, trigger.VehicleName, trigger.FirstCustomerName);
        });
        break;
    }
}

void CrowdSpawner::OnSpawnAdCrowd(const SpawnAdCrowd& message)
{
    const SceneObject& start = SendsVehicles() ? SpawnEffect_Vehicle_Config.StartPoint->Object() : Object();
    SimManager::Instance().MainCamera->FocusCameraOnPosition(start.Position(), AdCrowdCameraSize);
    SpawnOneWave(message.CrowdNum);
}

bool CrowdSpawner::IsInGroupOf(const CrowdSpawner& other) const
{
    // Facility spawners without an owner compare equal and so form a group of their own.
    return SpawnMethod == CrowdSpawnMethod::SpawnedByFacility && OwnerFacility.Get() == other.OwnerFacility.Get();
}

/// The first stays first for as long as the map runs, also while it is switched off.
void CrowdSpawner::TrySetSpawnerGroupFirst()
{
    if (_isGroupFirst || !_isUnlocked || !IsWorking())
        return;
    _isGroupFirst = std::ranges::none_of(CrowdManager::Instance().CrowdSpawnerList(),
        [this](const Ref<CrowdSpawner>& other) { return other->IsInGroupOf(*this) && other->_isGroupFirst; });
}

void CrowdSpawner::TryUnlocked()
{
    if (_isUnlocked || !ConditionUtility::Check(UnlockConditions))
        return;
    // Set before the two calls below, since both depend on it.
    _isUnlocked = true;
    TrySetSpawnerGroupFirst();
    CalculateCustomerWaveData();
}

/// Working the waves out anew restarts their clock, so upgrades that leave the flow alone must not do it.
void CrowdSpawner::OnDevZoneUpgrade()
{
    TryUnlocked();
    // The comparison is with the flow at the last calculation, so a change that TryUnlocked has
    // just taken in isn't handled twice.
    if (OwnerCustomerFlow() != _customerFlow)
        CalculateCustomerWaveData();
}

int CrowdSpawner::OwnerCustomerFlow() const
{
    const bool isOpen = _isUnlocked && OwnerFacility && OwnerFacility->HasModel() && OwnerFacility->Model().IsBuilt();
    return isOpen ? OwnerFacility->Model().CustomerFlow : 0;
}

void CrowdSpawner::CalculateCustomerWaveData()
{
    // Has to be stored before CustomerCountPerWave() is called, which reads it for vehicles.
    _customerFlow = OwnerCustomerFlow();
    const auto cycleSeconds = static_cast<float>(SimConfig::Instance().GetCrowdSpawnCycleTime());
    // With a cycle of 60 s, a flow of 30 and 5 customers a wave, 6 waves are due, one every 10 s.
    // Without flow the division is skipped, and a timer set from the infinite interval doesn't run
    // out.
    _spawnInterval = _customerFlow > 0 && CustomerCountPerWave() > 0
        ? cycleSeconds / (static_cast<float>(_customerFlow) / static_cast<float>(CustomerCountPerWave()))
        : std::numeric_limits<double>::infinity();
    // For vehicles the flow goes into the size of the wave, not into the time between waves.
    if (SendsVehicles())
        _spawnInterval = SpawnEffect_Vehicle_Config.DepartureInterval;
    _nextWaveTimer = Host::Current().Random().Int(0, LongestFirstWait + 1);
}

int CrowdSpawner::CustomerCountPerWave() const
{
    if (!SendsVehicles())
        return SpawnEffect_IntervalSpawn_Config.CustomerCount;
    return SpawnEffect_Vehicle_Config.CustomerCountPerWave(
        _customerFlow, SimConfig::Instance().GetCrowdSpawnCycleTime());
}

void CrowdSpawner::Tick(double deltaSimTime)
{
    if (!IsWorking())
        return;
    if (_isGroupFirst)
        TickWaveClock(deltaSimTime);
    // Runs in members that aren't first as well, since the clock may have given them a wave.
    // Effects go by real time, the clock by the time passed in.
    TickEffects();
}

void CrowdSpawner::TickWaveClock(double deltaTime)
{
    if ((_nextWaveTimer -= deltaTime) > 0)
        return;
    // Restarted before the pause is tested, so waves that fall due during a pause are dropped and
    // don't pile up.
    _nextWaveTimer = StaggeredTime(_spawnInterval);
    if (TutorialManager::IsPauseCrowdSpawner())
        return;

    // This spawner passes the test itself, because only an unlocked one becomes first. The size of
    // the wave is its own, whichever member is chosen, and a chosen member that is switched off
    // lets the wave drop.
    CrowdSpawner* chosen = RandomWhere(CrowdManager::Instance().CrowdSpawnerList(),
        [this](const CrowdSpawner& member) { return member.IsInGroupOf(*this) && member._isUnlocked; });
    chosen->SpawnOneWave(CustomerCountPerWave());
}

void CrowdSpawner::TickEffects()
{
    // Runs from the back, so that erasing an entry doesn't shift those still to be visited.
    for (size_t i = _effectList.size(); i-- > 0;) {
        CrowdSpawnerEffect& effect = *_effectList[i];
        effect.Tick(SimManager::Instance().RealTimeDelta());
        if (effect.IsDone()) {
            _effectList.erase(_effectList.begin() + static_cast<ptrdiff_t>(i));
            Host::Current().Pools().GiveBack(effect.Object());
        }
    }
}

CrowdSpawnerEffect_Vehicle& CrowdSpawner::SendVehicle(int spawnCount, CrowdSpawnerEffect_Vehicle::Cast cast)
{
    SceneObject& object = Host::Current().Pools().Take(*SimConfig::Instance().CrowdSpawnerEffect_Vehicle, &Object());
    auto& effect = object.GetOrAdd<CrowdSpawnerEffect_Vehicle>();
    _effectList.emplace_back(effect);
    effect.Init(*this, spawnCount, SpawnEffect_Vehicle_Config, std::move(cast));
    return effect;
}

CrowdSpawnerEffect_Vehicle& CrowdSpawner::SpecialSpawn_OpeningGuide(
    int spawnCount, std::string firstActorName, std::vector<int> specificActorIds)
{
    // Stops with an error where SpawnOneWave would just return, so a wrongly set up scene shows
    // itself at once.
    if (!Object().IsActive())
        throw std::runtime_error("【新手引导】开场特殊刷人点物体在场景中被关闭，请将其打开");
    if (!SendsVehicles())
        throw std::runtime_error("【新手引导】开场特殊刷人点只允许载具刷人！请检查场景刷人点配置");
    return SendVehicle(spawnCount, {{}, std::move(firstActorName), std::move(specificActorIds)});
}

void CrowdSpawner::SpawnOneWave(int spawnCount, std::string vehicleName, std::string firstCustomerName)
{
    if (!IsWorking())
        return;
    if (SendsVehicles()) {
        SendVehicle(spawnCount, {std::move(vehicleName), std::move(firstCustomerName), {}});
        return;
    }
    SceneObject& object =
        Host::Current().Pools().Take(*SimConfig::Instance().CrowdSpawnerEffect_IntervalSpawn, &Object());
    auto& effect = object.GetOrAdd<CrowdSpawnerEffect_IntervalSpawn>();
    effect.Init(*this, spawnCount, SpawnEffect_IntervalSpawn_Config);
    _effectList.emplace_back(effect);
}

void CrowdSpawner::OnSpawn(CrowdActor& actor)
{
    auto* entry = CrowdManager::Instance().CurrentCrowdFlowGraph().TransitNodeIdMap_Cached.Find(TransitStateId);
    // The actor is removed before the throw below, so an unknown node id leaves no stray actor
    // behind. One that the node turns away is removed too.
    if (!entry || !entry->TryEnter(actor))
        actor.Despawn();
    if (!entry)
        throw std::runtime_error("找不到初始流程节点:" + TransitStateId);
    if (OnSpawnEvent && actor.IsLive())
        OnSpawnEvent(actor);
}

} // namespace AppLogic
