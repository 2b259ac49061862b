#include "fleet/flights/AircraftArrivalsAIFlow.h"

#include "config/rows/Crowd.h"
#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_ArrivalExit.h"
#include "crowd/ai/CrowdActorAi_GetOffAircraft.h"
#include "fleet/flights/AirportTerminalPathGroup.h"
#include "fleet/flights/ArrivalsAreaCinematicController.h"
#include "fleet/flights/BoardingLadderActor.h"
#include "platform/host/Clock.h"
#include "sim/zones/AirportTerminalZone.h"

namespace AppLogic {
namespace {

constexpr float SpawnActorIntervalMin = 0.5f, SpawnActorIntervalMax = 1;

} // namespace

AircraftArrivalsAIFlow::AircraftArrivalsAIFlow(
    AirportTerminalZone& terminalZone, ArrivalsAreaCinematicController& arrivalsArea, int spawnActorCount)
    : _terminalZone(terminalZone),
      _arrivalsArea(arrivalsArea),
      _needSpawnActorCount(spawnActorCount),
      _secondsToNextActor(SpawnActorIntervalMin)
{
}

void AircraftArrivalsAIFlow::Tick()
{
    if (_needSpawnActorCount > 0 && (_secondsToNextActor -= FrameTime().Scaled) <= 0) {
        _secondsToNextActor = RandomIn({SpawnActorIntervalMin, SpawnActorIntervalMax});
        --_needSpawnActorCount;
        SpawnActor();
    }

    for (const Ref<CrowdActorAi>& ai : _getOffAis)
        if (ai && ai->IsSuccess())
            StartLeaveAirport(ai->Owner()); // ends that step
    std::erase_if(_getOffAis, [](const Ref<CrowdActorAi>& ai) { return !ai; });
}

void AircraftArrivalsAIFlow::SpawnActor()
{
    const AirportTerminalZone& terminal = *_terminalZone;
    const CrowdRoute& route = *terminal.PathGroup->LeaveTerminalRoute;
    CrowdActor& actor = CrowdActor::Spawn(CrowdManager::RandomCrowdActorId(/*isVip=*/false), route.PosList().at(0),
        {1, 0, 0, 0}, /*forceDisableLuggage=*/true);
    if (terminal.LadderActor)
        terminal.LadderActor->PlaySpawnCrowdEffect();

    actor.IsSpawning = true;
    actor.SetLeaveTerminalMoveSpeedFactor(terminal.IsOverrideGetOffFlowSpeed ? terminal.GetOffFlowSpeedFactor : 1);
    CrowdActorAi* ai = CrowdActorAi_GetOffAircraft::New(route);
    _getOffAis.emplace_back(ai);
    actor.SetAi(ai);
    actor.IsSpawning = false;
}

void AircraftArrivalsAIFlow::StartLeaveAirport(CrowdActor& actor) const
{
    LuggageClaimPoint* point = actor.Info().HasLuggage ? _arrivalsArea->TryRollBaggagePoint() : nullptr;
    Luggage* luggage = nullptr;
    if (point) {
        point->Occupy(actor);
        luggage = point->ParentArea().AddArrivalActorLuggage(actor);
    }
    actor.SetAi(CrowdActorAi_ArrivalExit::New(*_arrivalsArea->ArrivalExitRoute, point, luggage));
}

} // namespace AppLogic
