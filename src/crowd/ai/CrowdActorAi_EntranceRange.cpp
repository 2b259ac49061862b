/*
 * Sends an actor to an entrance range and lets it wait there. The step succeeds once the actor
 * stands and its waiting time has run out.
 */
#include "crowd/ai/CrowdActorAi_EntranceRange.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/places/EntranceRange.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"

namespace AppLogic {

CrowdActorAi_EntranceRange* CrowdActorAi_EntranceRange::New(
    const EntranceRange& entranceRange, bool isEnterRangeEnd, float waitTime)
{
    auto& step = TakeFromPool<CrowdActorAi_EntranceRange>();
    step._target = entranceRange;
    step._isEnterRangeEnd = isEnterRangeEnd;
    step._waitTime = waitTime;
    step.IsRetrying = false;
    step.RetryTime = step.RetryTimeCount = 0;
    return &step;
}

void CrowdActorAi_EntranceRange::Init()
{
    _needAiTickInterval = 0.3f;
    Owner().MoveTo({.TargetPosition = _target->Position()});
}

bool CrowdActorAi_EntranceRange::IsSuccess() const
{
    // A wait of zero or less succeeds as soon as the walk ends.
    return !Owner().IsMoving() && _waitTime <= 0;
}

void CrowdActorAi_EntranceRange::Tick()
{
    if (!Owner().IsMoving()) {
        // From now on it ticks every frame, so that each delta is counted off.
        _needAiTickInterval = 0;
        _waitTime -= SimManager::Instance().InteractionTimeDelta();
    } else if (_isEnterRangeEnd && _target->IsIn(Owner().ShowPosition())) {
        // Being inside the range is enough here; the waiting starts with the next tick.
        Owner().StopMove();
    }
}

void CrowdActorAi_EntranceRange::OnStop()
{
    // A step stopped before it was started has no owner.
    if (_owner)
        _owner->StopMove();
}

} // namespace AppLogic
