#include "fleet/flights/AircraftAction.h"

#include "app/App.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/AirportTerminalPathGroup.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "sim/zones/AirportTerminalZone.h"

namespace AppLogic {

AircraftAction::AircraftAction(AirportTerminalZone& terminalZone, int shiftIndex, const AircraftModel& aircraft)
    : TerminalId(terminalZone.DevZoneId),
      ShiftIndex(shiftIndex),
      CurrentAircraftModel(aircraft),
      _terminalZone(terminalZone),
      _actor(App::Instance().AircraftManager().SpawnAircraftActor(aircraft.Id))
{
}

AirportTerminalZone& AircraftAction::BelongedTerminalZone() const
{
    return *_terminalZone;
}

int AircraftAction::AircraftId() const
{
    return CurrentAircraftModel.Id;
}

int AircraftAction::AircraftMaxCapacity() const
{
    return CurrentAircraftModel.AttributeCurrent.PassengerCapacity;
}

void AircraftAction::PlayLanding(float delay)
{
    Perform(Land(delay));
}

void AircraftAction::PlayToRunwayStart(float offsetLength)
{
    Perform(TaxiOut(offsetLength));
}

void AircraftAction::PlayTakeoff(float delay)
{
    Perform(TakeOff(delay));
}

void AircraftAction::Dispose()
{
    if (!IsActive())
        return;
    Halt();
    if (_hasLadder)
        _terminalZone->RemoveBoardingLadder();
    AircraftManager::DespawnAircraftActor(*_actor);
    _actor.Reset();
}

Task<> AircraftAction::Land(float delay)
{
    AirportTerminalPathGroup& paths = *_terminalZone->PathGroup;
    _actor->ApplyBoardingLadderHeightOffset();
    if (const BoardingLadderActor* ladder = _terminalZone->LadderActor.Get())
        paths.AdjustLandingSpline(ladder->Object().LocalPosition().z - _actor->transDoor->LocalPosition().z);
    _actor->PlayLandingAnim();
    co_await Follow(paths.AircraftInPath->Path(), 0, 1, {.Seconds = 10, .Easing = Ease::OutQuint, .Delay = delay});

    co_await _actor->PlayDoorOpenOrClose(true);
    _terminalZone->ShowBoardingLadder();
    _hasLadder = true;
}

Task<> AircraftAction::TaxiOut(float offsetLength)
{
    co_await _actor->PlayDoorOpenOrClose(false);
    co_await _terminalZone->PlayHideBoardingLadder();
    _hasLadder = false;
    Follow(_terminalZone->PathGroup->GenerateAircraftOutSpline(offsetLength), 1, 0, {.Seconds = 10}); // backwards
}

Task<> AircraftAction::TakeOff(float delay)
{
    const AirportTakeoffRunway& runway = *_terminalZone->PathGroup->TakeoffRunway;
    _actor->PlayTakeOffAnim();
    _movement = Move(_actor->Object(), runway.Object().Position(), {.Seconds = 1, .Delay = delay});
    co_await _movement;
    co_await Follow(runway.TakeOffPath->Path(), 0, 1, {.Seconds = 5, .Easing = Ease::InQuint});
    Dispose();
}

void AircraftAction::Perform(Task<> routine)
{
    if (!IsActive())
        return;
    Halt();
    StartFor(*this, std::move(routine));
}

void AircraftAction::Halt()
{
    StopAll(*this); // first, since a routine goes on when the tween that it awaits is stopped
    _movement.Stop();
}

Tween AircraftAction::Follow(SplinePath path, float from, float to, const Motion& motion)
{
    const auto place = [&aircraft = _actor->Object(), path = std::move(path)](float progress) {
        aircraft.SetPlace(path.Position(progress), LookAlong(path.Tangent(progress), path.Up(progress)));
    };
    _movement = Vary(from, to, motion, place).For(*_actor);
    return _movement;
}

} // namespace AppLogic
