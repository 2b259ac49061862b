#pragma once

#include "crowd/places/CrowdRoute.h"
#include "platform/walking/Splines.h"

namespace AppLogic {

/// The place on the strip from which aircraft take off, in the direction of its object.
class AirportTakeoffRunway final : public Component {
public:
    int RunwayID = 0;
    Link<Splines> TakeOffPath;

    template <class F> void Fields(F& f) { FIELDS(f, RunwayID, TakeOffPath); }
};

/// The ways of a terminal's aircraft and passengers. Its object is the aircraft's stand.
class AirportTerminalPathGroup final : public Component {
public:
    Link<Splines> AircraftInPath;
    Link<AirportTakeoffRunway> TakeoffRunway;
    Link<CrowdRoute> BoardingRoute, LeaveTerminalRoute;
    float tX = 0.5f, tZ = 0.5f, tRot = 0.5f; // the middle of the way out, as shares from the runway towards the stand
    float InOutTangentLength = 10;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AircraftInPath, TakeoffRunway, BoardingRoute, LeaveTerminalRoute, tX, tZ, tRot, InOutTangentLength);
    }

    void AdjustLandingSpline(float endPointZOffset);
    /// From a place this far behind the runway's start to the stand.
    SplinePath GenerateAircraftOutSpline(float offsetDistanceAfterStart) const;
};

} // namespace AppLogic
