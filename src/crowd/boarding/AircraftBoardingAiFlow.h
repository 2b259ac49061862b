#pragma once

#include "app/Prelude.h"
#include "platform/core/Ref.h"

#include <vector>

namespace AppLogic {

class AirportTerminalZone;
class CrowdActor;
struct FlightScheduleConfig;

/// How many of those who wait are taken by aircraft with so many seats in all.
int BoardingCount(int waiting, int seats, int aircraftCount, bool isFirstMap, const FlightScheduleConfig& config);

/// Brings the passengers of one aircraft from the waiting hall into its terminal's line, and from there aboard.
class AircraftBoardingAiFlow {
public:
    explicit AircraftBoardingAiFlow(AirportTerminalZone& terminalZone); // opens the gate

    /// The passenger goes on waiting for so many simulated seconds.
    void ToQueue(CrowdActor& crowdActor, float delayTime);
    void Tick(float deltaSimTime);
    void OnStartBoarding(); // the flow's last act

private:
    struct Passenger {
        float Delay = 0;
        Ref<CrowdActor> Actor;
    };

    void JoinLine(CrowdActor& crowdActor) const;

    Ref<AirportTerminalZone> _terminalZone;
    std::vector<Passenger> _passengers; // by delay
    size_t _linedUp = 0;
    float _delayTime = 0;
};

} // namespace AppLogic
