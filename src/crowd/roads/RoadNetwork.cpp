#include "crowd/roads/RoadNetwork.h"
#include "crowd/roads/RoadNetworkAgent.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include <algorithm>
#include <fmt/format.h>
#include <limits>

namespace AppLogic {
namespace {

constexpr float SamePlace = 0.01f; // metres

/// Tries every chain without a loop, so a network must stay within a few dozen waypoints.
struct RoadNetworkPathFinder {
    const Waypoint* Target = nullptr;
    std::vector<Road*> Chain, Best;
    float BestLength = std::numeric_limits<float>::infinity();

    void CalBestPath(const Waypoint& from, float length)
    {
        if (length >= BestLength)
            return;
        if (&from == Target) {
            Best = Chain;
            BestLength = length;
            return;
        }
        for (Road* road : from.RoadsToWaypoint) {
            if (std::ranges::any_of(
                    Chain, [&](const Road* driven) { return &driven->EndPoint() == &road->EndPoint(); }))
                continue;
            Chain.push_back(road);
            CalBestPath(road->EndPoint(), length + road->Length());
            Chain.pop_back();
        }
    }
};

} // namespace

Road::Road(const SplineSlice& slice, Waypoint& startPoint, Waypoint& endPoint, float agentDistance)
    : _path(slice),
      _startPoint(startPoint),
      _endPoint(endPoint),
      _follow(agentDistance / Length()),
      _crash(0.9f * _follow),
      _leaveStart(_follow < 0.5f ? _follow : 0.49f),
      _closeToEnd(1 - _leaveStart)
{
}

void Road::Tick(float deltaTime)
{
    const RoadNetworkAgent* ahead = nullptr;
    for (RoadNetworkAgent* agent : _agentQueue) {
        Drive(*agent, ahead, deltaTime);
        ahead = agent;
    }
    if (!_agentQueue.empty() && _agentQueue.front()->CurrRoadPositionRatio > 1)
        _agentQueue.front()->TryMoveToNextRoad();
}

/// However long the frame, the step ends behind the one ahead, and before an end that the agent can't take.
void Road::Drive(RoadNetworkAgent& agent, const RoadNetworkAgent* ahead, float deltaTime)
{
    const float from = agent.CurrRoadPositionRatio;
    if (from > _leaveStart && agent.CurrWaypoint() == &_startPoint)
        agent.TryLeaveCurrWaypoint();

    const bool isFollowing = ahead && ahead->CurrRoadPositionRatio - from < _follow;
    const float speed = isFollowing ? ahead->CurrActualSpeed() : agent.MaxSpeed;
    float to = from + (agent.IsStopped ? 0 : speed) / Length() * deltaTime;
    if (ahead)
        to = std::min({to, ahead->CurrRoadPositionRatio - _crash, _closeToEnd});
    else if (to > _closeToEnd && !agent.TryMoveToTargetWaypoint(_endPoint))
        to = _closeToEnd;

    agent.TargetSpeed = to > from ? speed : 0;
    agent.CurrRoadPositionRatio = std::max(from, to);
    const float ratio = Clamp01(agent.CurrRoadPositionRatio);
    agent.SetPositionAndDirection(_path.Position(ratio), _path.Tangent(ratio));
}

void RoadNetwork::GenerateRoadNetwork()
{
    for (size_t spline = 0; spline < SplineContainer->List.size(); ++spline) {
        for (size_t knot = 1; knot < SplineContainer->List[spline].size(); ++knot) {
            const SplineSlice slice = SplineContainer->Slice(spline, knot - 1, 2);
            Waypoint& start = WaypointAt(SplineContainer->Object().PointToWorld(slice.Knots.front().Position));
            Waypoint& end = WaypointAt(SplineContainer->Object().PointToWorld(slice.Knots.back().Position));
            start.CurrRoadNetwork = end.CurrRoadNetwork = this;
            if (std::ranges::none_of(
                    start.RoadsToWaypoint, [&](const Road* road) { return &road->EndPoint() == &end; }))
                start.RoadsToWaypoint.push_back(&_roads.emplace_back(slice, start, end, AgentDistance));
        }
    }
}

Waypoint& RoadNetwork::WaypointAt(const Vec3& position)
{
    for (Waypoint* waypoint : Object().AllBelow<Waypoint>())
        if (glm::distance(waypoint->Object().Position(), position) < SamePlace)
            return *waypoint;
    SceneObject& object = Host::Current().Scenes().Make(
        fmt::format("Waypoint({:.0f},{:.0f},{:.0f})", position.x, position.y, position.z));
    object.SetParent(&Object());
    object.SetPosition(position);
    return object.Add<Waypoint>();
}

void RoadNetwork::Update()
{
    for (Road& road : _roads)
        road.Tick(FrameTime().Scaled);
}

const std::vector<Road*>& RoadNetwork::GetRoadsToTarget(const Waypoint& startingPoint, const Waypoint& endPoint)
{
    const auto [entry, isNew] = _roadCache.try_emplace({&startingPoint, &endPoint});
    if (isNew) {
        RoadNetworkPathFinder finder{.Target = &endPoint};
        finder.CalBestPath(startingPoint, 0);
        entry->second = std::move(finder.Best);
        if (entry->second.empty())
            Log::Error(
                fmt::format("无法找到路径(起点:{} 终点:{})", startingPoint.Object().Name(), endPoint.Object().Name()));
    }
    return entry->second;
}

} // namespace AppLogic
