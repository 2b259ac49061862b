#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/walking/Splines.h"
#include <deque>
#include <map>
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
class Road {
public:
    Road(const SplineSlice& slice, Waypoint& startPoint, Waypoint& endPoint, float agentDistance);

    Waypoint& EndPoint() const { return _endPoint; }
    float Length() const { return _path.Length(); }

    void Enter(RoadNetworkAgent& agent) { _agentQueue.push_back(&agent); }
    void Leave(RoadNetworkAgent& agent) { std::erase(_agentQueue, &agent); }
    void Tick(float deltaTime);

private:
    void Drive(RoadNetworkAgent& agent, const RoadNetworkAgent* ahead, float deltaTime);

    SplinePath _path;
    Waypoint& _startPoint;
    Waypoint& _endPoint;
    float _follow, _crash, _leaveStart, _closeToEnd; // ratios
    std::vector<RoadNetworkAgent*> _agentQueue; // the one furthest along first
};

/// One-way roads, cut from splines at every knot. Content gives only the waypoints that it refers to, below this
/// object and on knots; the others are made.
class RoadNetwork final : public Component {
public:
    Link<Splines> SplineContainer;
    float AgentDistance = 2; // metres between the middles of two vehicles

    template <class F> void Fields(F& f)
    {
        FIELDS(f, SplineContainer);
        f("agentDistance", AgentDistance);
    }

    /// The shortest chain. Empty, with an error in the log, when there is none.
    const std::vector<Road*>& GetRoadsToTarget(const Waypoint& startingPoint, const Waypoint& endPoint);

protected:
    void Started() override { GenerateRoadNetwork(); }
    void Update() override;

private:
    void GenerateRoadNetwork();
    Waypoint& WaypointAt(const Vec3& position);

    std::deque<Road> _roads;
    std::map<std::pair<const Waypoint*, const Waypoint*>, std::vector<Road*>> _roadCache;
};

} // namespace AppLogic
