/*
 * Fills a station with new passengers, which enter through the same TryEnter as arriving ones.
 */
#include "crowd/graph/StationNode.h"

#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "platform/core/Numbers.h"

namespace AppLogic {

bool StationNode::SpawnActor()
{
    CrowdActor& actor = CrowdActor::Spawn(
        CrowdManager::RandomCrowdActorId(/*isVip=*/false), Vec3(0), {1, 0, 0, 0}, /*forceDisableLuggage=*/true);
    // Meanwhile PassThrough refuses, so a new passenger can't slip on to the outputs.
    _spawnActor = actor.IsSpawning = true;
    const bool isTaken = TryEnter(actor);
    _spawnActor = actor.IsSpawning = false;
    if (!isTaken)
        actor.Despawn();
    return isTaken;
}

void StationNode::InitSpawnActor(std::optional<int> spawnCount)
{
    // A capacity of 10 and a drawn share of 0.45 give 4.5, rounded to 4.
    int left =
        spawnCount ? *spawnCount : RoundHalfEven(RandomIn(InitSpawnPercentRange) * static_cast<float>(Capacity()));
    while (left > 0 && SpawnActor())
        --left;
}

} // namespace AppLogic
