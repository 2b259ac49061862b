/*
 * Works out how many of those waiting will board, and leads the passengers of one aircraft through
 * the terminal. `ToQueue` files them by delay, `Tick` lets them join the line as the flow's own
 * clock passes that delay, and `OnStartBoarding` sends them to the boarding route.
 */
#include "crowd/boarding/AircraftBoardingAiFlow.h"

#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "crowd/places/InteractionPointContext.h"
#include "fleet/flights/AirportTerminalPathGroup.h"
#include "platform/core/Numbers.h"
#include "platform/scene/SceneObject.h"
#include "sim/SimConfig.h"
#include "sim/zones/AirportTerminalZone.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {
namespace {

const FlightScheduleConfig& Config()
{
    return SimConfig::Instance().FlightScheduleConfig;
}

} // namespace

int BoardingCount(int waiting, int seats, int aircraftCount, bool isFirstMap, const FlightScheduleConfig& config)
{
    const auto crowd = static_cast<float>(waiting), capacity = static_cast<float>(seats);
    int willing = waiting;
    if (!isFirstMap) {
        // Say 100 wait for 200 seats in 2 aircraft: `crowding` is 1 + 200 / 2 / 100 * 0.01 = 1.01.
        // If KN1 were 1, KN2 100 and KN3 0.1, the estimate would be 50.5 - 5 - 2 + 20 = 63.5, cut
        // to 63.
        const float crowding = 1 + capacity / static_cast<float>(aircraftCount) / crowd * 0.01f;
        willing = Truncate(static_cast<double>(
            std::pow(0.5f * crowding * crowd, config.KN1) - 5 - capacity / config.KN2 + config.KN3 * capacity));
    }
    const int count = std::min(willing, seats);
    // With those 63, a KN4 of 2 gives 126, more than the 100 waiting, and everyone goes; 1.5 gives
    // 94.5, and 63 go.
    return config.KN4 * static_cast<float>(count) > crowd ? waiting : std::clamp(count, 0, waiting);
}

AircraftBoardingAiFlow::AircraftBoardingAiFlow(AirportTerminalZone& terminalZone) : _terminalZone(terminalZone)
{
    terminalZone.GetInteractionPointContext().SetCanToFixed(false);
    terminalZone.PlayBoardingGateOpen();
}

void AircraftBoardingAiFlow::ToQueue(CrowdActor& crowdActor, float delayTime)
{
    crowdActor.SetBoardingMoveSpeedRate(_terminalZone->IsOverrideCrowdActorSpeed
            ? _terminalZone->CrowdActorGoQueueSpeedFactor
            : Config().DefaultGoQueueSpeedFactor);
    // Equal delays keep the order of the calls. An entry mustn't land before `_linedUp`, or it
    // would push a passenger who has already joined back behind that mark.
    _passengers.insert(
        std::ranges::upper_bound(_passengers, delayTime, {}, &Passenger::Delay), {delayTime, crowdActor});
}

void AircraftBoardingAiFlow::Tick(float deltaSimTime)
{
    _delayTime += deltaSimTime;
    // Several may join in one tick: with delays of 1, 3 and 8, a first tick of 5 takes two. An
    // empty `Actor` is counted but skipped.
    while (_linedUp < _passengers.size() && _passengers[_linedUp].Delay <= _delayTime) {
        if (CrowdActor* actor = _passengers[_linedUp++].Actor.Get())
            JoinLine(*actor);
    }
}

void AircraftBoardingAiFlow::JoinLine(CrowdActor& crowdActor) const
{
    crowdActor.SetAi(CrowdActorAi_Interaction::New(*_terminalZone, /*isTradeSettlement=*/false));

    const FlightScheduleConfig& config = Config();
    SimActorLines& lines = CrowdManager::Instance().Lines();
    lines.TriggerSimActorLine(*crowdActor.UIBubbleRoot, config.CrowdActorStartInteraction_LinesContainerId,
        config.CrowdActorStartInteraction_LinesGroupId);
    lines.TriggerSimActorLine(_terminalZone->GetUIBubbleRoot(), config.DevZoneStartInteraction_LinesContainerId,
        config.DevZoneStartInteraction_LinesGroupId);
}

void AircraftBoardingAiFlow::OnStartBoarding()
{
    AirportTerminalZone& terminal = *_terminalZone;
    const float speedRate = terminal.IsOverrideCrowdActorSpeed ? terminal.CrowdActorBoardingSpeedFactor
                                                               : Config().DefaultBoardingSpeedFactor;
    terminal.GetInteractionPointContext().SetCanToFixed(true);
    // This includes those whose delay isn't over. No `Tick` may follow, as it would send them back
    // to the line.
    for (const Passenger& passenger : _passengers) {
        if (CrowdActor* actor = passenger.Actor.Get()) {
            actor->SetBoardingMoveSpeedRate(speedRate);
            actor->SetAi(CrowdActorAi_BoardingExit::New(*terminal.PathGroup->BoardingRoute));
        }
    }
    terminal.PlayBoardingGateClose();
}

} // namespace AppLogic
