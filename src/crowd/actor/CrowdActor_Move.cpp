#include "crowd/actor/CrowdActor.h"

#include "config/rows/Crowd.h"
#include "crowd/CrowdConfig.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/Crowd.h"
#include "crowd/places/CrowdRoute.h"
#include "crowd/places/SimArea.h"
#include "liveops/GameAdditionalFeatureConfig.h"
#include "progression/TutorialManager.h"
#include "rendering/skinned/FastSkinMesh.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float PassingDistance = 0.1f; // from a corner of the path, or from a region's entry
constexpr float TurnDegreesPerSecond = 360;

bool IsWithin(const Vec3& a, const Vec3& b, float distance)
{
    return glm::dot(a - b, a - b) <= distance * distance;
}

/// To a tenth of a degree, without a root or an angle: most walkers already look where they go.
bool LooksAlong(const Quat& rotation, const Vec3& heading)
{
    const Vec3 forward = rotation * Vec3(0, 0, 1);
    const Vec3 aside = glm::cross(forward, heading);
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
        _moveParameter.MoveAnimGroup = config.FindActorAnimGroup(
            hasBagInHand ? config.LuggageCrowdActorMoveAnimGroup : config.CrowdActorMoveAnimGroup);
    }
    if (!parameter.MoveEndAnimGroup) {
        _moveParameter.MoveEndAnimGroup = config.FindActorAnimGroup(
            hasBagInHand ? config.LuggageCrowdActorMoveEndAnimGroup : config.CrowdActorMoveEndAnimGroup);
    }

    _otherRegionId.reset();
    if (const SimArea* area = CrowdManager::Instance().SimArea(); area && parameter.TargetPosition) {
        const int targetRegionId = area->GetRegionId(*parameter.TargetPosition);
        if (targetRegionId != area->GetRegionId(_showPosition))
            _otherRegionId = targetRegionId;
    }

    PlanWay();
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
    _currPathPointIndex = 0;

    if (_otherRegionId) {
        const SimArea& area = *CrowdManager::Instance().SimArea();
        _movePath.push_back(area.GetNearestEntry(area.GetRegionId(_showPosition), _showPosition));
    } else if (_moveParameter.TargetPosition) {
        _movePath.push_back(*_moveParameter.TargetPosition);
    }
    if (!_movePath.empty())
        _navMeshQueryHandle = NavMeshQueryManager::AddRequest(_showPosition, _movePath.front());

    if (_moveParameter.TargetRoute && !_otherRegionId)
        _moveParameter.TargetRoute->Append(_movePath);
}

void CrowdActor::TickAllMoves(float deltaTime)
{
    // Who arrives leaves the list, and its last one takes that place.
    const std::vector<CrowdActor*>& moving = AllActorMoveList();
    for (size_t i = 0; i < moving.size();)
        if (moving[i]->MoveTick(deltaTime))
            ++i;
}

bool CrowdActor::MoveTick(float moveDeltaTime)
{
    if (IsWaitingForPath() && !TakePath())
        return true;
    if (!std::exchange(_playMoveAnim, true))
        PlayAnimGroup(_moveParameter.MoveAnimGroup);

    StepTowards(_movePath[_currPathPointIndex], moveDeltaTime);
    PassReachedPoints();
    return IsMoving();
}

/// False while the search goes on. When it has found nothing, the way is the straight line.
bool CrowdActor::TakePath()
{
    if (_navMeshQueryHandle.IsPending())
        return false;
    _navMeshQueryHandle.AddPathBefore(_movePath, 0);
    _navMeshQueryHandle.Release();
    return true;
}

void CrowdActor::StepTowards(const Vec3& point, float moveDeltaTime)
{
    const Vec3 heading(point.x - _showPosition.x, 0, point.z - _showPosition.z);
    if (glm::dot(heading, heading) > 1e-10f && !LooksAlong(_showRotation, heading))
        _showRotation = TurnTowards(_showRotation, LookAlong(heading), moveDeltaTime * TurnDegreesPerSecond);
    _showPosition =
        MoveTowards(_showPosition, point, _moveParameter.MoveSpeed.value_or(_finalMoveSpeed) * moveDeltaTime);
}

void CrowdActor::PassReachedPoints()
{
    // A walk ends at the last point but one: that is on the walk mesh, where the target itself may not be.
    const bool isAccurate = _moveParameter.AccurateEndPosition && !_otherRegionId;
    const int endIndex = static_cast<int>(_movePath.size()) - (isAccurate ? 1 : 2);
    const auto isWithin = [&](float distance) {
        return IsWithin(_showPosition, _movePath[_currPathPointIndex], distance);
    };

    while (_currPathPointIndex < endIndex && isWithin(PassingDistance))
        ++_currPathPointIndex;
    if (_currPathPointIndex < endIndex)
        return;

    if (_otherRegionId) {
        if (isWithin(PassingDistance))
            JumpToTargetRegion();
    } else if (isWithin(isAccurate ? 0 : _moveParameter.StoppingDistance)) {
        if (_moveParameter.EndForward)
            _showRotation = LookAlong(*_moveParameter.EndForward);
        StopMove();
    }
}

void CrowdActor::JumpToTargetRegion()
{
    _showPosition =
        CrowdManager::Instance().SimArea()->GetNearestEntry(*_otherRegionId, *_moveParameter.TargetPosition);
    _otherRegionId.reset();
    PlanWay();
}

void CrowdActor::StopMove()
{
    if (!IsMoving())
        return;
    if (std::exchange(_playMoveAnim, false))
        PlayAnimGroup(_moveParameter.MoveEndAnimGroup);
    LeaveMoveList();
}

void CrowdActor::LeaveMoveList()
{
    _navMeshQueryHandle.Release();
    _movePath.clear();

    std::vector<CrowdActor*>& moving = TheCrowd().AllActorMoveList;
    moving[_placeInMoveList] = moving.back();
    moving.back()->_placeInMoveList = _placeInMoveList;
    moving.pop_back();
    _placeInMoveList = -1;
}

void CrowdActor::UpdateFinalMoveSpeed()
{
    _finalMoveSpeed = _info->Speed * TheCrowd().GlobalMoveSpeedFactor * _boardingMoveSpeedRate
        * _leaveTerminalMoveSpeedFactor * TutorialManager::CrowdSpeedRate();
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

void CrowdActor::ActivateAccelerationEffect()
{
    SetAccelerationEffect(true, GameAdditionalFeatureConfig::Instance().CrowdActorMoveAccelerationFactor);
}

void CrowdActor::DeactivateAccelerationEffect()
{
    SetAccelerationEffect(false, 1);
}

bool CrowdActor::IsInAccelerationEffect()
{
    return TheCrowd().IsInAccelerationEffect;
}

void CrowdActor::SetAccelerationEffect(bool isOn, float globalMoveSpeedFactor)
{
    TheCrowd().IsInAccelerationEffect = isOn;
    TheCrowd().GlobalMoveSpeedFactor = globalMoveSpeedFactor;
    for (CrowdActor* actor : AllActorList())
        actor->UpdateFinalMoveSpeed();
}

} // namespace AppLogic
