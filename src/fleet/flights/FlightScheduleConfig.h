#pragma once

#include "app/Prelude.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"

namespace AppLogic {

/// The flights' part of `SimConfig`.
struct FlightScheduleConfig {
    // Real seconds from the start of the shift's hour
    float AircraftLandingStartTime = -15;
    float PassengerLeaveStartTime = 0;
    float PassengerToQueueStartTime = 10;
    float PassengerBoardingStartTime = 20;
    float AircraftToQueueStartTime = 30;
    float AircraftTakeOffStartTime = 60;
    float AircraftTakeOffEndTime = 90;
    float EarningApplyStartTime = 60;

    float DefaultGoQueueSpeedFactor = 2, DefaultBoardingSpeedFactor = 1;
    float KN1 = 1.112f, KN2 = 5.796f, KN3 = 0.208f, KN4 = 0.75f; // see `BoardingCount`
    Vec2 StandWaitDelay{0.1f, 1.5f}, SitWaitDelay{0.8f, 2}; // simulated seconds until a passenger joins the line

    // What a passenger and the terminal say as that passenger joins the line
    int CrowdActorStartInteraction_LinesContainerId = 0, CrowdActorStartInteraction_LinesGroupId = 0;
    int DevZoneStartInteraction_LinesContainerId = 0, DevZoneStartInteraction_LinesGroupId = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AircraftLandingStartTime, PassengerLeaveStartTime, PassengerToQueueStartTime,
            PassengerBoardingStartTime, AircraftToQueueStartTime, AircraftTakeOffStartTime, AircraftTakeOffEndTime,
            EarningApplyStartTime, DefaultGoQueueSpeedFactor, DefaultBoardingSpeedFactor, KN1, KN2, KN3, KN4,
            StandWaitDelay, SitWaitDelay, CrowdActorStartInteraction_LinesContainerId,
            CrowdActorStartInteraction_LinesGroupId, DevZoneStartInteraction_LinesContainerId,
            DevZoneStartInteraction_LinesGroupId);
    }
};

} // namespace AppLogic
