#pragma once

#include "crowd/ai/CrowdActorAi.h"

namespace AppLogic {

class CrowdRoute;
class Luggage;
class LuggageClaimPoint;

/// Fetches the passenger's bag from a carousel and leaves the airport. At the route's end the passenger is despawned,
/// and every `Ref` to the step goes dead.
class CrowdActorAi_ArrivalExit final : public CrowdActorAi {
public:
    enum class AIPhase { None, MoveToBaggageClaimPoint, ClaimingBaggage, Leave, Closed };

    /// The passenger has occupied the point, and the step gives it back. Without point or bag it leaves at once.
    static CrowdActorAi_ArrivalExit* New(
        const CrowdRoute& leaveAirportRoute, LuggageClaimPoint* targetLuggageClaimPoint, Luggage* luggage);

    AIPhase CurrentPhase() const { return _currentPhase; }
    bool IsSuccess() const override { return _currentPhase == AIPhase::Closed; }
    void Tick() override;
    void ClaimLuggageAndLeave();

private:
    void Init() override;
    void OnStop() override;

    void ToPhase(AIPhase targetPhase);
    void SetTarget(const LuggageClaimPoint& target);
    void TickClaiming();
    bool CheckIsLuggageInRange() const;
    void Leave();
    void ReleaseClaimPoint();

    AIPhase _currentPhase = AIPhase::None;
    Ref<const CrowdRoute> _leaveAirportRoute;
    Ref<LuggageClaimPoint> _targetLuggageClaimPoint;
    Ref<Luggage> _targetLuggage;
    float _luggageClaimTimeCounter = 0;
};

} // namespace AppLogic
