/*
 * Turns splines into one-way roads between waypoints, finds the shortest chain of roads between
 * two of them, and moves agents along frame by frame. GenerateRoadNetwork fills the roads, agents
 * fetch their chains from GetRoadsToTarget, and Update ticks each road, which drives its queue and
 * hands the first agent on at the end. Waypoints, cached chains and agents hold raw pointers to
 * roads, so ClearRoadNetwork makes the agents on them let go before it destroys them.
 */
#include "crowd/roads/RoadNetwork.h"
#include "crowd/roads/RoadNetworkAgent.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Waits.h"
#include <algorithm>
#include <fmt/format.h>
#include <limits>

namespace AppLogic {
namespace {

/// Tries every chain without a loop, so a network must stay within a few dozen waypoints.
struct RoadNetworkPathFinder {
    const Waypoint* Target = nullptr;
    std::vector<Road*> Chain, Best;
    float BestLength = std::numeric_limits<float>::infinity();

    void CalBestPath(const Waypoint& from, float length)
    {
        // A chain only gets longer, so one that already equals the best can't beat it. Of two
        // equally long chains the first one found stays.
        if (length >= BestLength)
            return;
        if (&from == Target) {
            Best = Chain;
            BestLength = length;
            return;
        }
        for (Road* road : from.RoadsToWaypoint) {
            // Without this test a loop would recurse without end for as long as no way to the
            // target has been found.
            if (std::ranges::any_of(
                    Chain, [&](const Road* driven) { return &driven->EndPoint() == &road->EndPoint(); }))
                continue;
            Chain.push_back(road);
            CalBestPath(road->EndPoint(), length + road->Length());
            Chain.pop_back();
        }
    }
};

std::vector<Road*> ShortestChain(const Waypoint& start, const Waypoint& end)
{
    RoadNetworkPathFinder finder{.Target = &end};
    finder.CalBestPath(start, 0);
    return std::move(finder.Best);
}

} // namespace

// Members are set in the order of their declaration, so the path is ready when Length() is called.
// With a gap of 2 m, a 10 m road gets 0.2 to follow, 0.18 to crash and 0.8 as the place to wait; a
// 3 m road follows at about 0.67 and so waits at 0.
Road::Road(const SplineSlice& slice, Waypoint& startPoint, Waypoint& endPoint, float agentDistance)
    : _slice(slice),
      _path(slice),
      _startPoint(startPoint),
      _endPoint(endPoint),
      _follow(agentDistance / Length()),
      _crash(0.9f * _follow),
      _closeToEnd(_follow < 0.5f ? 1 - _follow : 0)
{
}

void Road::Tick(float deltaTime)
{
    const RoadNetworkAgent* ahead = nullptr;
    // Goes from front to back, so that each agent measures its gap to where the one ahead stands
    // after this step.
    for (RoadNetworkAgent* agent : _agentQueue) {
        Drive(*agent, ahead, deltaTime);
        ahead = agent;
    }
    // Kept out of the loop, because the hand-over erases the agent from the queue.
    if (!_agentQueue.empty() && _agentQueue.front()->CurrRoadPositionRatio > 1)
        _agentQueue.front()->TryMoveToNextRoad();
}

/// However long the frame, the step ends behind the one ahead, and before an end that the agent can't take.
void Road::Drive(RoadNetworkAgent& agent, const RoadNetworkAgent* ahead, float deltaTime)
{
    const float from = agent.CurrRoadPositionRatio;
    if (from > _follow && agent.CurrWaypoint() == &_startPoint)
        agent.TryLeaveCurrWaypoint();

    // On a 10 m road with a 2 m gap and the one ahead at 0.5, an agent at 0.35 is nearer than 0.2
    // and takes over that one's speed. Its step is capped at 0.32, which lies behind it, so it
    // stays at 0.35 and its target speed is 0.
    const bool isFollowing = ahead && ahead->CurrRoadPositionRatio - from < _follow;
    const float speed = isFollowing ? ahead->CurrActualSpeed() : agent.MaxSpeed;
    float to = from + (agent.IsStopped ? 0 : speed) / Length() * deltaTime;
    if (ahead)
        to = std::min({to, ahead->CurrRoadPositionRatio - _crash, _closeToEnd});
    else if (to > _closeToEnd && !agent.TryMoveToTargetWaypoint(_endPoint))
        to = _closeToEnd;

    agent.SetTargetSpeed(to > from ? speed : 0);
    agent.CurrRoadPositionRatio = std::max(from, to);
    // The stored ratio may pass 1, which is what tells Tick to hand the agent on; only the place
    // on the path is clamped.
    const float ratio = Clamp01(agent.CurrRoadPositionRatio);
    agent.SetPositionAndDirection(_path.Position(ratio), _path.Tangent(ratio));
}

std::vector<SplineSlice> RoadNetwork::Slices() const
{
    std::vector<SplineSlice> slices;
    for (const Splines* splines : Object().AllBelow<Splines>())
        for (size_t spline = 0; spline < splines->List.size(); ++spline)
            for (size_t knot = 1; knot < splines->List[spline].size(); ++knot)
                slices.push_back(splines->Slice(spline, knot - 1, 2));
    return slices;
}

Vec3 RoadNetwork::StartOf(const SplineSlice& slice)
{
    return slice.ToWorld * Vec4(slice.Knots.front().Position, 1);
}

Vec3 RoadNetwork::EndOf(const SplineSlice& slice)
{
    return slice.ToWorld * Vec4(slice.Knots.back().Position, 1);
}

void RoadNetwork::GenerateRoadNetwork()
{
    for (const SplineSlice& slice : Slices()) {
        Waypoint& start = WaypointAt(StartOf(slice));
        Waypoint& end = WaypointAt(EndOf(slice));
        start.CurrRoadNetwork = end.CurrRoadNetwork = this;
        // Of several slices between the same two waypoints, only the first becomes a road. Adding
        // to the end of a deque leaves its other elements in place, so the pointers collected here
        // stay valid.
        if (std::ranges::none_of(start.RoadsToWaypoint, [&](const Road* road) { return &road->EndPoint() == &end; }))
            start.RoadsToWaypoint.push_back(&_roads.emplace_back(slice, start, end, AgentDistance));
    }
}

void RoadNetwork::ClearRoadNetwork()
{
    for (const Road& road : _roads)
        while (!road.AgentQueue().empty())
            road.AgentQueue().back()->ForgetOrder();
    _roadCache.clear();
    _roads.clear();
    for (const Waypoint* waypoint : Object().AllBelow<Waypoint>())
        waypoint->Object().Destroy();
}

Waypoint* RoadNetwork::GetWaypointByPos(const Vec3& position) const
{
    for (Waypoint* waypoint : Object().AllBelow<Waypoint>())
        if (glm::distance(waypoint->Object().Position(), position) < SamePlace)
            return waypoint;
    return nullptr;
}

Waypoint& RoadNetwork::WaypointAt(const Vec3& position)
{
    if (Waypoint* waypoint = GetWaypointByPos(position))
        return *waypoint;
    SceneObject& object = Host::Current().Scenes().Make(
        fmt::format("Waypoint({:.0f},{:.0f},{:.0f})", position.x, position.y, position.z));
    object.SetParent(&Object());
    object.SetPosition(position);
    return object.Add<Waypoint>();
}

void RoadNetwork::Update()
{
    // Arrival callbacks run inside this loop, so they must not clear the network.
    for (Road& road : _roads)
        road.Tick(FrameTime().Scaled);
}

const std::vector<Road*>& RoadNetwork::GetRoadsToTarget(const Waypoint& startingPoint, const Waypoint& endPoint)
{
    // A failed search is cached too, so its error is logged once per pair until the network is
    // cleared. Map entries don't move when others are added, which agents rely on, as they keep a
    // span of this vector.
    const auto [entry, isNew] = _roadCache.try_emplace({&startingPoint, &endPoint});
    if (isNew) {
        entry->second = ShortestChain(startingPoint, endPoint);
        if (entry->second.empty())
            Log::Error(
                fmt::format("无法找到路径(起点:{} 终点:{})", startingPoint.Object().Name(), endPoint.Object().Name()));
    }
    return entry->second;
}

std::optional<SplinePath> RoadNetwork::GetPath(const Waypoint& startPoint, const Waypoint& targetPoint) const
{
    std::vector<SplineSlice> legs;
    for (const Road* road : ShortestChain(startPoint, targetPoint)) {
        Log::Info(fmt::format("段落路程:{}", road->Length()));
        legs.push_back(road->Slice());
    }
    return legs.empty() ? std::nullopt : std::optional(SplinePath(legs));
}

Task<> RoadNetwork::MoveTo(
    Ref<SceneObject> mover, float speed, const Waypoint& startPoint, const Waypoint& targetPoint) const
{
    const std::optional<SplinePath> path = GetPath(startPoint, targetPoint);
    if (!path)
        co_return Log::Info("找不到可行路径");
    Log::Info(fmt::format("总路程:{}", path->Length()));
    // At 5 m/s on a 20 m path, a frame of 0.02 s adds 0.005. The mover is tested again after each
    // wait, since it may be gone by then.
    for (float share = 0; mover && share < 1; share += FrameTime().Scaled * speed / path->Length()) {
        mover->SetPlace(path->Position(share), LookAlong(path->Tangent(share)));
        co_await NextFrame();
    }
}

} // namespace AppLogic
