/*
 * Walks actors along paths, one step per tick. MoveTo completes the order, plans a way and enters
 * the actor in the shared move list; TickAllMoves then advances whoever is listed until arrival or
 * StopMove takes it out. The path search answers later, so an actor stands still until its result
 * has been put in front of the planned points. A target in another region takes two legs: a walk
 * to the nearest entry, a jump, and a new plan from there.
 */
#include "crowd/actor/CrowdActor.h"

#include "config/rows/Crowd.h"
#include "crowd/CrowdConfig.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/Crowd.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/SimArea.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "progression/guides/TutorialManager.h"
#include "rendering/skinned/FastSkinMesh.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float PassingDistance = 0.1f; // from a corner of the path, or from a region's entry
constexpr float TurnDegreesPerSecond = 360;
constexpr float LastSteps = 0.7f; // metres, on which it turns the way that it is to face
constexpr float ShortestTurn = 0.3f; // seconds: who runs starts to turn earlier
constexpr int FramesWalkedOnTheSpot = 6; // at most, while a new way is sought; a whole flight's take a while

const ActorAnimGroup* StandingGroupOf(const CrowdActor& actor)
{
    const CrowdConfig& config = CrowdConfig::Current();
    const bool hasBagInHand = actor.LuggageState() == CrowdActorLuggageState::InHand;
    return config.FindActorAnimGroup(
        hasBagInHand ? config.LuggageCrowdActorMoveEndAnimGroup : config.CrowdActorMoveEndAnimGroup);
}

/// To a tenth of a degree, without a root or an angle: most walkers already look where they go.
bool LooksAlong(const Quat& rotation, const Vec3& heading)
{
    const Vec3 forward = rotation * Vec3(0, 0, 1);
    const Vec3 aside = glm::cross(forward, heading);
    // The squared cross product is sin² of the angle times the squared heading, so the bound means
    // sin < 0.0017, about 0.1 degrees. The dot product must be positive because the cross product
    // also vanishes when looking exactly backwards.
    return glm::dot(forward, heading) > 0 && glm::dot(aside, aside) < 3e-6f * glm::dot(heading, heading);
}

} // namespace

const std::vector<CrowdActor*>& CrowdActor::AllActorMoveList()
{
    return TheCrowd().AllActorMoveList;
}

void CrowdActor::MoveTo(const CrowdActorMoveParameter& parameter)
{
    _moveParameter = parameter;
    const CrowdConfig& config = CrowdConfig::Current();
    const bool hasBagInHand = LuggageState() == CrowdActorLuggageState::InHand;
    if (!parameter.MoveAnimGroup) {
        // Defaults go into the actor's own copy, chosen by whether a bag is in its hand at this
        // moment.
        _moveParameter.MoveAnimGroup = config.FindActorAnimGroup(
            hasBagInHand ? config.LuggageCrowdActorMoveAnimGroup : config.CrowdActorMoveAnimGroup);
    }
    if (!parameter.MoveEndAnimGroup)
        _moveParameter.MoveEndAnimGroup = StandingGroupOf(*this);

    // Cleared first, or a region from the previous order would send this walk to an entry.
    _otherRegionId.reset();
    if (const SimArea* area = CrowdManager::Instance().SimArea(); area && parameter.TargetPosition) {
        const int targetRegionId = area->GetRegionId(*parameter.TargetPosition);
        if (targetRegionId != area->GetRegionId(_showPosition))
            _otherRegionId = targetRegionId;
    }

    PlanWay();
    // Neither a target nor route points leave the path empty. An actor that is already moving
    // keeps its place in the list, so a new order never enters it twice.
    if (_movePath.empty()) {
        StopMove();
    } else if (!IsMoving()) {
        _placeInMoveList = static_cast<int>(TheCrowd().AllActorMoveList.size());
        TheCrowd().AllActorMoveList.push_back(this);
    }
}

/// The way within the present region. The path to its first point is put in front when it has been found.
void CrowdActor::PlanWay()
{
    _navMeshQueryHandle.Release();
    _movePath.clear();

    if (_otherRegionId) {
        const SimArea& area = *CrowdManager::Instance().SimArea();
        // The first leg ends at the entry nearest to the actor. Target and route wait until
        // PlanWay runs again after the jump.
        _movePath.push_back(area.GetNearestEntry(area.GetRegionId(_showPosition), _showPosition));
    } else if (_moveParameter.TargetPosition) {
        _movePath.push_back(*_moveParameter.TargetPosition);
    }
    if (!_movePath.empty())
        _navMeshQueryHandle = NavMeshQueryManager::AddRequest(_showPosition, _movePath.front());

    if (_moveParameter.TargetRoute && !_otherRegionId)
        _moveParameter.TargetRoute->Append(_movePath);
    if (!_movePath.empty())
        StartOnPath();
}

/// A walk ends at the last point but one: that is on the walk mesh, where the target itself may not be.
void CrowdActor::StartOnPath()
{
    _currPathPointIndex = 0;
    _currPathPoint = _movePath.front();
    // With five points the walk ends at index 3, or at 4 when it must be accurate. A single point
    // gives 0 either way.
    _endIndex = std::max(0, static_cast<int>(_movePath.size()) - (IsAccurate() ? 1 : 2));
}

void CrowdActor::TickAllMoves(float deltaTime)
{
    // Who arrives leaves the list, and its last one takes that place.
    const std::vector<CrowdActor*>& moving = AllActorMoveList();
    // The index stands still after false, since that slot now holds an actor that has not been
    // ticked yet.
    for (size_t i = 0; i < moving.size();) {
        // Prefetching changes no result; it only asks for the memory of an actor whose turn comes
        // soon.
        const CrowdActor& soon = SoonAfter(i, moving);
        __builtin_prefetch(&soon._showPosition);
        __builtin_prefetch(&soon._currPathPoint);
        __builtin_prefetch(&soon._moveParameter.MoveSpeed);
        if (moving[i]->MoveTick(deltaTime))
            ++i;
    }
}

bool CrowdActor::MoveTick(float moveDeltaTime)
{
    if (IsWaitingForPath() && !TakePath()) {
        // Comparing with == lets this happen once per search, and the exchange skips it if the
        // actor already stands. Returning true keeps it in the list.
        if (++_framesWithoutPath == FramesWalkedOnTheSpot && std::exchange(_playMoveAnim, false))
            PlayAnimGroup(StandingGroupOf(*this));
        return true;
    }
    if (!std::exchange(_playMoveAnim, true))
        PlayAnimGroup(_moveParameter.MoveAnimGroup);

    // A speed given with the order replaces the computed one, factors included.
    const float step = _moveParameter.MoveSpeed.value_or(_finalMoveSpeed) * moveDeltaTime;
    if (!TurnToEndForward(step))
        TurnToWalk(moveDeltaTime);
    const float wayLeft = glm::distance(_showPosition, _currPathPoint);
    // Landing on the point when the step would reach it prevents overshooting, and also keeps a
    // distance of zero out of the division.
    _showPosition =
        wayLeft <= step ? _currPathPoint : _showPosition + (_currPathPoint - _showPosition) * (step / wayLeft);
    // The rest may be negative: 0.03 left with a step of 0.04 gives -0.01, which meets even the
    // accurate limit of 0.
    PassReachedPoints(wayLeft - step);
    return IsMoving();
}

/// False while the search goes on. When it has found nothing, the way is the straight line.
bool CrowdActor::TakePath()
{
    if (_navMeshQueryHandle.IsPending())
        return false;
    _navMeshQueryHandle.AddPathBefore(_movePath, 0);
    _navMeshQueryHandle.Release();
    _framesWithoutPath = 0;
    // The points found in front have shifted the indices, so the start and the end are worked out
    // anew.
    StartOnPath();
    return true;
}

void CrowdActor::TurnToWalk(float moveDeltaTime)
{
    // Height is dropped so that figures stay upright on slopes. Headings shorter than about
    // 0.00001 are ignored, as they give no usable direction.
    const Vec3 heading(_currPathPoint.x - _showPosition.x, 0, _currPathPoint.z - _showPosition.z);
    if (glm::dot(heading, heading) > 1e-10f && !LooksAlong(_showRotation, heading))
        _showRotation = TurnTowards(_showRotation, LookAlong(heading), moveDeltaTime * TurnDegreesPerSecond);
}

/// Spreads the turn over the last steps, so that nobody flips round on arrival. False before those.
bool CrowdActor::TurnToEndForward(float step)
{
    // Applies only while heading for the end point or the one before it, and not on the leg to a
    // region's entry.
    if (_currPathPointIndex + 1 < _endIndex || !_moveParameter.EndForward || _otherRegionId)
        return false;
    const float wayLeft = glm::distance(_showPosition, _movePath[_endIndex]);
    // At a speed of 4 the turn starts 1.2 metres before the end; up to about 2.3 the 0.7 metres
    // decide.
    if (wayLeft > std::max(LastSteps, _finalMoveSpeed * ShortestTurn))
        return false;
    // The share grows as the way shrinks: with 0.3 left and steps of 0.1 it is 1/3, then 1/2, then
    // 1, which spreads the turn evenly.
    _showRotation = Blend(_showRotation, LookAlong(*_moveParameter.EndForward), Clamp01(step / wayLeft));
    return true;
}

void CrowdActor::PassReachedPoints(float wayLeft)
{
    // Several points lying close together can be passed in one tick; each new distance is measured
    // from the position already reached.
    while (_currPathPointIndex < _endIndex && wayLeft <= PassingDistance) {
        _currPathPoint = _movePath[++_currPathPointIndex];
        wayLeft = glm::distance(_showPosition, _currPathPoint);
    }
    if (_currPathPointIndex < _endIndex)
        return;

    if (_otherRegionId) {
        if (wayLeft <= PassingDistance)
            JumpToTargetRegion();
    } else if (wayLeft <= (IsAccurate() ? 0 : _moveParameter.StoppingDistance)) {
        // Sets the exact direction, since a stop within StoppingDistance can come before the
        // gradual turn is complete.
        if (_moveParameter.EndForward)
            _showRotation = LookAlong(*_moveParameter.EndForward);
        StopMove();
    }
}

void CrowdActor::JumpToTargetRegion()
{
    // Uses the region before it is cleared; once cleared, PlanWay takes the target itself and adds
    // the route. The target is present because MoveTo sets a region only with one.
    _showPosition =
        CrowdManager::Instance().SimArea()->GetNearestEntry(*_otherRegionId, *_moveParameter.TargetPosition);
    _otherRegionId.reset();
    PlanWay();
}

void CrowdActor::StopMove()
{
    // This guard is needed because LeaveMoveList uses the actor's place as an index.
    if (!IsMoving())
        return;
    // An actor already standing while its path was sought does not start its end animation again.
    if (std::exchange(_playMoveAnim, false))
        PlayAnimGroup(_moveParameter.MoveEndAnimGroup);
    LeaveMoveList();
}

void CrowdActor::LeaveMoveList()
{
    _framesWithoutPath = 0;
    _navMeshQueryHandle.Release();
    _movePath.clear();

    std::vector<CrowdActor*>& moving = TheCrowd().AllActorMoveList;
    // With A, B, C, D and B leaving, D moves to index 1 and is told so. If the leaver is itself
    // the last, this writes its own place back, so -1 has to come afterwards.
    moving[_placeInMoveList] = moving.back();
    moving.back()->_placeInMoveList = _placeInMoveList;
    moving.pop_back();
    _placeInMoveList = -1;
}

void CrowdActor::UpdateFinalMoveSpeed()
{
    _finalMoveSpeed = _info->Speed * GlobalMoveSpeedFactor() * _boardingMoveSpeedRate * _leaveTerminalMoveSpeedFactor
        * TutorialManager::CrowdSpeedRate();
    // The clip's speed follows the walking speed, to keep the feet in step with the ground.
    if (_skinMesh && CurrentAnim())
        _skinMesh->Handle.SetPlayAnimSpeed(CurrentAnim()->GetPlaySpeedByMoveSpeed(_finalMoveSpeed));
}

void CrowdActor::SetBoardingMoveSpeedRate(float rate)
{
    if (std::exchange(_boardingMoveSpeedRate, rate) != rate)
        UpdateFinalMoveSpeed();
}

void CrowdActor::SetLeaveTerminalMoveSpeedFactor(float factor)
{
    if (std::exchange(_leaveTerminalMoveSpeedFactor, factor) != factor)
        UpdateFinalMoveSpeed();
}

float CrowdActor::GlobalMoveSpeedFactor()
{
    return TheCrowd().GlobalMoveSpeedFactor;
}

void CrowdActor::SetGlobalMoveSpeedFactor(float factor)
{
    // Stored before the loop, because each actor reads it back while recomputing its speed.
    TheCrowd().GlobalMoveSpeedFactor = factor;
    for (CrowdActor* actor : AllActorList())
        actor->UpdateFinalMoveSpeed();
}

void CrowdActor::ActivateAccelerationEffect()
{
    TheCrowd().IsInAccelerationEffect = true;
    SetGlobalMoveSpeedFactor(GameAdditionalFeatureConfig::Instance().CrowdActorMoveAccelerationFactor);
}

void CrowdActor::DeactivateAccelerationEffect()
{
    TheCrowd().IsInAccelerationEffect = false;
    // Returns to 1, not to whatever factor held before the activation.
    SetGlobalMoveSpeedFactor(1);
}

bool CrowdActor::IsInAccelerationEffect()
{
    return TheCrowd().IsInAccelerationEffect;
}

} // namespace AppLogic
