#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"
#include "platform/walking/Splines.h"
#include <deque>
#include <map>
#include <optional>
#include <vector>

namespace AppLogic {

class RoadNetwork;
class RoadNetworkAgent;
class Road;

/// Where roads meet. One agent at a time may hold it.
class Waypoint final : public Component {
public:
    Ref<RoadNetwork> CurrRoadNetwork;
    std::vector<Road*> RoadsToWaypoint; // those that start here; the network owns them
    Ref<RoadNetworkAgent> Occupier;
};

/// One way from a waypoint to the next. A place on it is a ratio, from 0 to 1.
/// Who can't take its end waits one gap before it; on a road shorter than two gaps, at its start.
class Road {
public:
    Road(const SplineSlice& slice, Waypoint& startPoint, Waypoint& endPoint, float agentDistance);

    const SplineSlice& Slice() const { return _slice; }
    const std::vector<RoadNetworkAgent*>& AgentQueue() const { return _agentQueue; }
    Waypoint& EndPoint() const { return _endPoint; }
    float Length() const { return _path.Length(); }

    void Enter(RoadNetworkAgent& agent) { _agentQueue.push_back(&agent); }
    void Leave(RoadNetworkAgent& agent) { std::erase(_agentQueue, &agent); }
    void Tick(float deltaTime);

private:
    void Drive(RoadNetworkAgent& agent, const RoadNetworkAgent* ahead, float deltaTime);

    SplineSlice _slice;
    SplinePath _path;
    Waypoint& _startPoint;
    Waypoint& _endPoint;
    float _follow, _crash, _closeToEnd; // ratios
    std::vector<RoadNetworkAgent*> _agentQueue; // the one furthest along first
};

/// One-way roads, cut at every knot from the splines below this object. Content gives only the waypoints that it
/// refers to, below this object and on knots; the others are made.
class RoadNetwork final : public Component {
public:
    static constexpr float SamePlace = 0.01f; // metres

    float AgentDistance = 2; // metres between the middles of two vehicles

    template <class F> void Fields(F& f) { f("agentDistance", AgentDistance); }

    /// The shortest chain. Empty, with an error in the log, when there is none.
    const std::vector<Road*>& GetRoadsToTarget(const Waypoint& startingPoint, const Waypoint& endPoint);
    std::optional<SplinePath> GetPath(const Waypoint& startPoint, const Waypoint& targetPoint) const;

    // For laying out roads
    std::vector<SplineSlice> Slices() const; // two knots each
    static Vec3 StartOf(const SplineSlice& slice);
    static Vec3 EndOf(const SplineSlice& slice);
    void GenerateRoadNetwork();
    void ClearRoadNetwork(); // the waypoints go too; agents forget their orders
    Waypoint* GetWaypointByPos(const Vec3& position) const;
    /// Tries a way with any object, heedless of the traffic.
    Task<> MoveTo(Ref<SceneObject> mover, float speed, const Waypoint& startPoint, const Waypoint& targetPoint) const;

protected:
    void Started() override { GenerateRoadNetwork(); }
    void Update() override;

private:
    Waypoint& WaypointAt(const Vec3& position);

    std::deque<Road> _roads;
    std::map<std::pair<const Waypoint*, const Waypoint*>, std::vector<Road*>> _roadCache;
};

} // namespace AppLogic
