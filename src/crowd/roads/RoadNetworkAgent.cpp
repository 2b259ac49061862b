/*
 * Carries an agent along its chain of roads and keeps track of the waypoint it stands on or has
 * claimed. After Init, SetDestinationAndSetOff fetches the chain and enters its first road; from
 * then on the road calls back to claim its end, free its start and move on, until no road is left
 * and the arrival callback runs.
 */
#include "crowd/roads/RoadNetworkAgent.h"
#include "platform/core/Log.h"
#include "platform/scene/SceneObject.h"
#include <utility>

namespace AppLogic {

void RoadNetworkAgent::Init(Waypoint& currWaypoint, float maxSpeed)
{
    MaxSpeed = maxSpeed;
    TargetSpeed = 0;
    Stop();
    _currWaypoint = currWaypoint;
    _network = currWaypoint.CurrRoadNetwork;
    Object().SetPosition(currWaypoint.Object().Position());
}

void RoadNetworkAgent::SetDestinationAndSetOff(
    const Waypoint& target, std::function<void()> onArrived, bool isFaceBackwards)
{
    if (target.CurrRoadNetwork != _network)
        return Log::Warning("目标路点与当前路点处于不同的路网中，无法进行移动");
    _faceDirection = isFaceBackwards ? -1 : 1;
    _onArrived = std::move(onArrived);
    // This is a view of the network's cached chain, not a copy.
    _nextRoads = _network->GetRoadsToTarget(*_currWaypoint, target);
    SetOff();
    TryMoveToNextRoad();
}

bool RoadNetworkAgent::TryMoveToTargetWaypoint(Waypoint& waypoint)
{
    if (waypoint.Occupier)
        return waypoint.Occupier == this;
    // The old waypoint is let go only once the new one is known to be free.
    TryLeaveCurrWaypoint();
    waypoint.Occupier = this;
    _currWaypoint = waypoint;
    return true;
}

void RoadNetworkAgent::TryLeaveCurrWaypoint()
{
    // Init puts an agent on a waypoint without claiming it, so the occupier may be another agent.
    if (Waypoint* waypoint = std::exchange(_currWaypoint, {}).Get(); waypoint && waypoint->Occupier == this)
        waypoint->Occupier.Reset();
}

void RoadNetworkAgent::TryMoveToNextRoad()
{
    LeaveRoad();
    if (!_nextRoads.empty()) {
        _currRoad = _nextRoads.front();
        _nextRoads = _nextRoads.subspan(1);
        _currRoad->Enter(*this);
        CurrRoadPositionRatio = 0;
    } else if (const std::function<void()> onArrived = std::exchange(_onArrived, nullptr)) {
        // The member was emptied beforehand, so the callback can give a new order from within.
        onArrived();
    }
}

void RoadNetworkAgent::SetPositionAndDirection(const Vec3& position, const Vec3& direction)
{
    Object().SetPlace(position, LookAlong(direction * _faceDirection));
}

void RoadNetworkAgent::LeaveRoad()
{
    if (Road* road = std::exchange(_currRoad, nullptr); road && _network)
        road->Leave(*this);
}

void RoadNetworkAgent::ForgetOrder()
{
    LeaveRoad();
    TryLeaveCurrWaypoint();
    _nextRoads = {};
    _onArrived = nullptr;
}

} // namespace AppLogic
