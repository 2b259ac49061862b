#include "crowd/ai/CrowdActorAi_Exit.h"

#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/places/CrowdRoute.h"

namespace AppLogic {

CrowdActorAi_Exit* CrowdActorAi_Exit::New(std::string_view crowdRouteGroupId)
{
    auto& step = TakeFromPool<CrowdActorAi_Exit>();
    step._crowdRouteGroupId = crowdRouteGroupId;
    return &step;
}

void CrowdActorAi_Exit::Init()
{
    _needAiTickInterval = 0.5f;
    if (const CrowdRoute* route = CrowdManager::Instance().GetRandomCrowdRoute(_crowdRouteGroupId, Owner()))
        Owner().MoveTo({.TargetPosition = route->PosList().front(), .TargetRoute = route});
    else
        Vanish();
}

void CrowdActorAi_Exit::Tick()
{
    if (!Owner().IsMoving())
        Vanish();
}

/// The despawn sends this step back to its pool, so nothing may be written to it afterwards.
void CrowdActorAi_Exit::Vanish()
{
    std::exchange(_owner, nullptr)->Despawn();
}

} // namespace AppLogic
