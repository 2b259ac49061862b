/*
 * Runs a wave whose passengers appear at the spawner itself: Init sets the count, and Tick counts
 * down a random gap before it uses up each further passenger.
 */
#include "crowd/spawn/CrowdSpawnerEffect.h"

#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"

namespace AppLogic {

void CrowdSpawnerEffect::Init(CrowdSpawner& owner, int spawnCount)
{
    _owner = owner;
    _expectedCustomerCount = _pendingCustomerCount = spawnCount;
}

void CrowdSpawnerEffect_IntervalSpawn::Init(CrowdSpawner& owner, int spawnCount, const Config& config)
{
    CrowdSpawnerEffect::Init(owner, spawnCount);
    _config = config;
    // Zero lets the first Tick use up a passenger at once, without a gap.
    _spawnCountdown = 0;
}

void CrowdSpawnerEffect_IntervalSpawn::Tick(double deltaTime)
{
    if (IsDone() || (_spawnCountdown -= deltaTime) > 0)
        return;
    _spawnCountdown = RandomIn(_config.IntervalRange);
    // Counted before the crowd limit is tested, so a full map costs the wave this passenger but
    // can't keep it from ending.
    --_pendingCustomerCount;
    if (std::ssize(CrowdActor::AllActorList()) >= SimConfig::Instance().CrowdMaxCount)
        return;

    const SceneObject& spawner = _owner->Object();
    _owner->OnSpawn(
        CrowdActor::Spawn(CrowdManager::RandomCrowdActorId(_config.IsVIP), spawner.Position(), spawner.Rotation()));
}

} // namespace AppLogic
