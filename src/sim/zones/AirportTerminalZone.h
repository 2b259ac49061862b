#pragma once

#include "fleet/flights/AirportTerminalPathGroup.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "orders/board/OrderResourceBubbleRootGroup.h"
#include "platform/tasks/Task.h"
#include "sim/zones/BoardingGateFacility.h"
#include "sim/zones/DevZone.h"

namespace AppLogic {

/// A terminal: how its passengers board and arrive, and where its number is shown.
class AirportTerminalZone final : public DevZone {
public:
    Link<AirportTerminalPathGroup> PathGroup;
    OptionalLink<BoardingLadderActor> LadderActor;
    OptionalLink<AppLogic::BoardingGateFacility> BoardingGateFacility;
    int ArrivalsAreaID = 1; // whose baggage points its passengers use
    bool IsOverrideCrowdActorSpeed = false; // its own two factors in place of the flight schedule's
    float CrowdActorGoQueueSpeedFactor = 0, CrowdActorBoardingSpeedFactor = 0;
    bool IsOverrideGetOffFlowSpeed = false;
    float GetOffFlowSpeedFactor = 0;
    OptionalLink<OrderResourceBubbleRootGroup> OrderResourceBubbleRoots;
    OptionalLink<SceneObject> TerminalNumberDisplayPos;

    template <class F> void Fields(F& f)
    {
        DevZone::Fields(f);
        FIELDS(f, PathGroup, LadderActor, BoardingGateFacility, ArrivalsAreaID, IsOverrideCrowdActorSpeed,
            CrowdActorGoQueueSpeedFactor, CrowdActorBoardingSpeedFactor, IsOverrideGetOffFlowSpeed,
            GetOffFlowSpeedFactor, OrderResourceBubbleRoots, TerminalNumberDisplayPos);
    }

    void Init(DevZoneModel& model) override;

    void ShowBoardingLadder();
    Task<> PlayHideBoardingLadder();
    void RemoveBoardingLadder(); // at once
    void PlayBoardingGateOpen();
    void PlayBoardingGateClose();

    SceneObject& GetOrderResourceBubbleRoot(size_t index) const;
    SceneObject& GetTerminalNumberDisplayPos() const
    {
        return TerminalNumberDisplayPos ? *TerminalNumberDisplayPos : Object();
    }
};

} // namespace AppLogic
