/*
 * Sends a passenger along a given route and reports success once it stands still.
 */
#include "crowd/ai/CrowdActorAi_GetOffAircraft.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/places/CrowdRoute.h"

namespace AppLogic {

CrowdActorAi_GetOffAircraft* CrowdActorAi_GetOffAircraft::New(const CrowdRoute& leaveTerminalRoute)
{
    auto& step = TakeFromPool<CrowdActorAi_GetOffAircraft>();
    step._leaveTerminalRoute = leaveTerminalRoute;
    step._isReachRouteEnd = false;
    return &step;
}

void CrowdActorAi_GetOffAircraft::Init()
{
    _needAiTickInterval = 0.5f;
    Owner().MoveTo({.TargetRoute = _leaveTerminalRoute});
}

void CrowdActorAi_GetOffAircraft::Tick()
{
    // Once set, the flag survives a later walk, so success can't be taken back before `New`.
    _isReachRouteEnd |= !Owner().IsMoving();
}

} // namespace AppLogic
