#pragma once

#include "crowd/roads/RoadNetwork.h"
#include <functional>
#include <span>

namespace AppLogic {

/// Drives its object along the roads. Switched off, it leaves its road and forgets its order.
class RoadNetworkAgent final : public Component {
public:
    float MaxSpeed = 0; // metres a second
    float TargetSpeed = 0; // what its road grants it in this frame
    float CurrRoadPositionRatio = 0;
    bool IsStopped = true;

    void Init(Waypoint& currWaypoint, float maxSpeed);
    /// For one that stands on a waypoint. Without a chain of roads it arrives inside the call.
    void SetDestinationAndSetOff(const Waypoint& target, std::function<void()> onArrived, bool isFaceBackwards = false);
    void Stop() { IsStopped = true; }
    void SetOff() { IsStopped = false; }
    void ForgetOrder(); // and leaves its road and its waypoint
    float CurrActualSpeed() const { return IsStopped ? 0 : TargetSpeed; }
    Waypoint* CurrWaypoint() const { return _currWaypoint.Get(); }

    // For its road
    void SetTargetSpeed(float speed) { TargetSpeed = speed; }
    bool TryMoveToTargetWaypoint(Waypoint& waypoint);
    void TryLeaveCurrWaypoint();
    void TryMoveToNextRoad();
    void SetPositionAndDirection(const Vec3& position, const Vec3& direction);

protected:
    void Disabled() override { ForgetOrder(); }

private:
    void LeaveRoad();

    Ref<RoadNetwork> _network; // owns the roads
    Ref<Waypoint> _currWaypoint;
    Road* _currRoad = nullptr;
    std::span<Road* const> _nextRoads;
    std::function<void()> _onArrived;
    float _faceDirection = 1;
};

} // namespace AppLogic
