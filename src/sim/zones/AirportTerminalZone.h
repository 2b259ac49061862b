#pragma once

#include "sim/zones/DevZone.h"

namespace AppLogic {

/// A terminal: how its passengers board and arrive, and where its number is shown.
class AirportTerminalZone final : public DevZone {
public:
    int ArrivalsAreaID = 1; // whose baggage points its passengers use
    bool IsOverrideCrowdActorSpeed = false; // its own two factors in place of the flight schedule's
    float CrowdActorGoQueueSpeedFactor = 0, CrowdActorBoardingSpeedFactor = 0;
    bool IsOverrideGetOffFlowSpeed = false;
    float GetOffFlowSpeedFactor = 0;
    OptionalLink<SceneObject> TerminalNumberDisplayPos;

    template <class F> void Fields(F& f)
    {
        DevZone::Fields(f);
        FIELDS(f, ArrivalsAreaID, IsOverrideCrowdActorSpeed, CrowdActorGoQueueSpeedFactor,
            CrowdActorBoardingSpeedFactor, IsOverrideGetOffFlowSpeed, GetOffFlowSpeedFactor, TerminalNumberDisplayPos);
    }

    SceneObject& GetTerminalNumberDisplayPos() const
    {
        return TerminalNumberDisplayPos ? *TerminalNumberDisplayPos : Object();
    }
};

} // namespace AppLogic
