/*
 * Walks a passenger off the map and despawns it. Each `Init` only chooses the route for `LeaveBy`;
 * from then on the shared `Tick` watches the walk, and `Vanish` ends passenger and step together.
 */
#include "crowd/ai/CrowdActorAi_Exit.h"

#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/places/CrowdRoute.h"

namespace AppLogic {

void LeavingStep::LeaveBy(const CrowdRoute* route)
{
    _needAiTickInterval = 0.5f;
    if (route && !route->PosList().empty())
        Owner().MoveTo({.TargetPosition = route->PosList().front(), .TargetRoute = route});
    else
        Vanish();
}

void LeavingStep::Tick()
{
    // Whatever brings the passenger to a halt counts as the end of the route.
    if (!Owner().IsMoving())
        Vanish();
}

/// The despawn sends this step back to its pool, so nothing may be written to it afterwards.
void LeavingStep::Vanish()
{
    // Emptied before the call, because `IsSuccess` takes a missing owner for success.
    std::exchange(_owner, nullptr)->Despawn();
}

CrowdActorAi_Exit* CrowdActorAi_Exit::New(std::string_view crowdRouteGroupId)
{
    auto& step = TakeFromPool<CrowdActorAi_Exit>();
    step._crowdRouteGroupId = crowdRouteGroupId;
    return &step;
}

void CrowdActorAi_Exit::Init()
{
    LeaveBy(CrowdManager::Instance().GetRandomCrowdRoute(_crowdRouteGroupId, Owner()));
}

CrowdActorAi_BoardingExit* CrowdActorAi_BoardingExit::New(const CrowdRoute& exitRoute)
{
    auto& step = TakeFromPool<CrowdActorAi_BoardingExit>();
    step._exitRoute = exitRoute;
    return &step;
}

void CrowdActorAi_BoardingExit::Init()
{
    LeaveBy(_exitRoute.Get());
}

} // namespace AppLogic
