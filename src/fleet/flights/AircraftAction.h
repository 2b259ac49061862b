#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"

#include <optional>

namespace Platform {
class SplinePath;
}

namespace AppLogic {

class AircraftActor;
class AircraftModel;
class AirportTerminalZone;

/// One aircraft's visit to a terminal. Its figures stay after the aircraft has gone, until its shift closes.
class AircraftAction final : public Referable {
public:
    static constexpr float AircraftActorLength = 18;

    AircraftAction(AirportTerminalZone& terminalZone, int shiftIndex, const AircraftModel& aircraft);

    const int TerminalId;
    const int ShiftIndex;
    const AircraftModel& CurrentAircraftModel;
    std::optional<int> BoardingPassengerNumber; // none until passengers are dealt

    AirportTerminalZone& BelongedTerminalZone() const;
    int AircraftId() const;
    int AircraftMaxCapacity() const;
    bool IsActive() const { return static_cast<bool>(_actor); }

    // Each ends the one before it.
    void PlayLanding(float delay);
    void PlayToRunwayStart(float offsetLength);
    void PlayTakeoff(float delay);

    /// Takes the aircraft out of the map. A second call does nothing.
    void Dispose();

private:
    Task<> Land(float delay);
    Task<> TaxiOut(float offsetLength);
    Task<> TakeOff(float delay);

    void Perform(Task<> routine);
    void Halt();
    Tween Follow(SplinePath path, float from, float to, const Motion& motion);

    Ref<AirportTerminalZone> _terminalZone;
    Ref<AircraftActor> _actor;
    TweenSlot _movement;
    bool _hasLadder = false;
};

} // namespace AppLogic
