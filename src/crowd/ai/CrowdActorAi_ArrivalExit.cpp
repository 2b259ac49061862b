/*
 * Takes an arriving actor through a chain of phases: walk to the claim point, wait for the bag,
 * leave along a route, despawn. Tick moves the chain on when a walk has ended or the bag is near,
 * and ToPhase does the work of entering each phase. The claim point is held until leaving or
 * stopping, whichever comes first.
 */
#include "crowd/ai/CrowdActorAi_ArrivalExit.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/luggage/LuggageClaimArea.h"
#include "crowd/luggage/LuggagePathController.h"
#include "crowd/places/CrowdRoute.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimManager.h"

namespace AppLogic {
namespace {

using enum CrowdActorAi_ArrivalExit::AIPhase;

constexpr float WalkingTickInterval = 0.3f;
constexpr float LuggageCheckInterval = 0.5f;

} // namespace

CrowdActorAi_ArrivalExit* CrowdActorAi_ArrivalExit::New(
    const CrowdRoute& leaveAirportRoute, LuggageClaimPoint* targetLuggageClaimPoint, Luggage* luggage)
{
    // A pooled step keeps its old fields, so each one is set here.
    auto& step = TakeFromPool<CrowdActorAi_ArrivalExit>();
    step._leaveAirportRoute = leaveAirportRoute;
    step._targetLuggageClaimPoint = targetLuggageClaimPoint;
    step._targetLuggage = luggage;
    step._luggageClaimTimeCounter = 0;
    step._currentPhase = AIPhase::None;
    return &step;
}

void CrowdActorAi_ArrivalExit::Init()
{
    if (!_targetLuggageClaimPoint || !_targetLuggage)
        return ToPhase(AIPhase::Leave);
    ToPhase(MoveToBaggageClaimPoint);
    Owner().ShowBubble(CrowdEmojiType::GetLuggage);
}

void CrowdActorAi_ArrivalExit::ToPhase(AIPhase targetPhase)
{
    _currentPhase = targetPhase;
    // Claiming adds up a time delta per tick and therefore ticks every frame; the walks are only
    // polled for their end.
    _needAiTickInterval = targetPhase == ClaimingBaggage ? 0 : WalkingTickInterval;
    switch (targetPhase) {
    case MoveToBaggageClaimPoint:
        return SetTarget(*_targetLuggageClaimPoint);
    case ClaimingBaggage:
        return _targetLuggageClaimPoint->StartUse();
    case AIPhase::Leave:
        return Leave();
    case Closed:
        // Despawning also stops this step, so nothing may use it afterwards.
        return Owner().Despawn();
    case AIPhase::None:
        return;
    }
}

void CrowdActorAi_ArrivalExit::SetTarget(const LuggageClaimPoint& target)
{
    if (Owner().IsSpawning) {
        // A spawning actor is placed right at the point. The Tick that follows finds it standing
        // and starts the claiming at once.
        Owner().SetPositionAndRotation(target.Position(), LookAlong(target.Forward()));
        Tick();
    } else {
        Owner().MoveTo(
            {.TargetPosition = target.Position(), .AccurateEndPosition = true, .EndForward = target.Forward()});
    }
}

void CrowdActorAi_ArrivalExit::Tick()
{
    if (_currentPhase == ClaimingBaggage)
        TickClaiming();
    else if (!Owner().IsMoving())
        ToPhase(_currentPhase == MoveToBaggageClaimPoint ? ClaimingBaggage : Closed);
}

void CrowdActorAi_ArrivalExit::TickClaiming()
{
    _luggageClaimTimeCounter += SimManager::Instance().InteractionTimeDelta();
    // With deltas of 0.2 the third tick reaches 0.6 and checks; the count then restarts from 0,
    // dropping the excess.
    if (_luggageClaimTimeCounter < LuggageCheckInterval)
        return;
    _luggageClaimTimeCounter = 0;
    // A bag that no longer exists ends the wait too, or the actor would stand here forever.
    if (!_targetLuggage || CheckIsLuggageInRange())
        ClaimLuggageAndLeave();
}

bool CrowdActorAi_ArrivalExit::CheckIsLuggageInRange() const
{
    const Vec3 apart = _targetLuggage->Object().Position() - Owner().ShowPosition();
    // Height is left out, so a bag lying higher or lower than the actor still counts as near.
    return glm::length(Vec2(apart.x, apart.z)) < _targetLuggageClaimPoint->LuggageClaimingRadius;
}

void CrowdActorAi_ArrivalExit::ClaimLuggageAndLeave()
{
    // Can be called in any phase, from outside as well; without point or bag it only leaves.
    if (_targetLuggageClaimPoint && _targetLuggage)
        _targetLuggageClaimPoint->ParentArea().PathController->ClaimLuggage(Owner(), *_targetLuggage);
    ToPhase(AIPhase::Leave);
}

void CrowdActorAi_ArrivalExit::Leave()
{
    ReleaseClaimPoint();
    Owner().StopMove(); // a walk that went on would keep its clip, and swing the bag
    // Without a usable route the actor stays put, so the next Tick finds it standing and closes
    // the step.
    if (const CrowdRoute* route = _leaveAirportRoute.Get(); route && !route->PosList().empty())
        Owner().MoveTo({.TargetPosition = route->PosList().front(), .TargetRoute = route});
}

void CrowdActorAi_ArrivalExit::ReleaseClaimPoint()
{
    // The exchange empties the reference first, so OnStop after Leave does not release the point
    // twice.
    if (LuggageClaimPoint* point = std::exchange(_targetLuggageClaimPoint, {}).Get(); point && _owner)
        point->Release(*_owner);
}

void CrowdActorAi_ArrivalExit::OnStop()
{
    ReleaseClaimPoint();
}

} // namespace AppLogic
