#pragma once

#include "app/Prelude.h"
#include "platform/core/Ref.h"

#include <vector>

namespace AppLogic {

class AirportTerminalZone;
class ArrivalsAreaCinematicController;
class CrowdActor;
class CrowdActorAi;

/// Lets the passengers of one aircraft off, one by one, and sends each on to the carousel or the exit.
class AircraftArrivalsAIFlow {
public:
    AircraftArrivalsAIFlow(
        AirportTerminalZone& terminalZone, ArrivalsAreaCinematicController& arrivalsArea, int spawnActorCount);

    void Tick();
    /// From the arrivals hall on, the passengers find their own way.
    bool IsFinished() const { return _needSpawnActorCount <= 0 && _getOffAis.empty(); }

private:
    void SpawnActor();
    void StartLeaveAirport(CrowdActor& actor) const;

    Ref<AirportTerminalZone> _terminalZone;
    Ref<ArrivalsAreaCinematicController> _arrivalsArea;
    int _needSpawnActorCount;
    float _secondsToNextActor;
    std::vector<Ref<CrowdActorAi>> _getOffAis;
};

} // namespace AppLogic
