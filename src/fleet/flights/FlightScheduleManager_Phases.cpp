#include "fleet/flights/FlightScheduleManager.h"

#include "app/App.h"
#include "crowd/CrowdManager.h"
#include "fleet/flights/ArrivalsAreaCinematicController.h"
#include "fleet/flights/TerminalNumberDisplay.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "orders/board/OrderManager.h"
#include "sim/SimManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/DevZoneModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float LandingInterval = 0.25f, TakeoffInterval = 2; // seconds
constexpr int TakeoffGroupSize = 4; // the fifth aircraft starts together with the first

} // namespace

void FlightScheduleManager::OnFlightLandingStart(int shiftIndex)
{
    float delay = 0;
    for (DevZone* zone : SimManager::Instance().DevZoneControllers().OfType(DevZoneType::Terminal)) {
        if (!zone->RefModel().IsOperational())
            continue;
        auto* terminal = dynamic_cast<AirportTerminalZone*>(zone);
        const AircraftModel* aircraft = ScheduledAircraft(zone->DevZoneId, shiftIndex);
        if (terminal && aircraft)
            ActionsOf(shiftIndex)
                .emplace_back(std::make_unique<AircraftAction>(*terminal, shiftIndex, *aircraft))
                ->PlayLanding(delay);
        delay += LandingInterval;
    }
    for (const auto& [terminalId, display] : _numberDisplays)
        display->HideTerminalNumberDisplay(/*needShowAgain=*/false);
    if (!ActionsOf(shiftIndex).empty())
        MessageSystem::Send(LandingStartEvent{});
}

void FlightScheduleManager::OnPassengerLeavingStart(int shiftIndex)
{
    OrderManager& orders = App::Instance().OrderManager();
    for (const auto& action : ActionsOf(shiftIndex)) {
        AirportTerminalZone& terminal = action->BelongedTerminalZone();
        _arrivalsFlows.emplace_back(
            terminal, *_arrivalsAreas.at(terminal.ArrivalsAreaID), TempArrivalsFlowSpawnActorCount);
        orders.SpawnOrderResourceAircraftAction(terminal, action->CurrentAircraftModel);
        orders.RefreshOrderResBubble(action->TerminalId);
    }
    for (const auto& [terminalId, display] : _numberDisplays) {
        display->ResetNumberText();
        if (CurrentActionAt(terminalId))
            display->ShowTerminalNumberDisplay();
    }
}

void FlightScheduleManager::OnPassengerToQueueStart(int shiftIndex)
{
    const BoardingPrepareEventData event{shiftIndex, ActionsOf(shiftIndex)};
    if (event.RunningActions.empty())
        return;
    CrowdManager::Instance().OnBoardingPrepare(event);
    MessageSystem::Send(event);
    for (const auto& action : event.RunningActions) {
        _numberDisplays.at(action->TerminalId)->RefreshData();
        App::Instance().BattlePassManager().TrySpawnStar(*action);
    }
}

void FlightScheduleManager::OnPassengerBoardingStart(int shiftIndex)
{
    const BoardingStartEventData event{shiftIndex, ActionsOf(shiftIndex)};
    if (event.RunningActions.empty())
        return;
    CrowdManager::Instance().OnBoardingStart();
    MessageSystem::Send(event);
}

void FlightScheduleManager::OnAircraftQueueToLeaveStart(int shiftIndex)
{
    CrowdManager::OnBoardingEnd();
    ActionList& actions = ActionsOf(shiftIndex);
    std::ranges::sort(actions, std::greater(), &AircraftAction::TerminalId);
    for (int place = 0; const auto& action : actions)
        action->PlayToRunwayStart(static_cast<float>(place++) * AircraftAction::AircraftActorLength);
}

void FlightScheduleManager::OnAircraftLeavingStart(int shiftIndex)
{
    for (int place = 0; const auto& action : ActionsOf(shiftIndex)) {
        const int turn = place < TakeoffGroupSize ? place : place - TakeoffGroupSize;
        action->PlayTakeoff(static_cast<float>(turn) * TakeoffInterval);
        ++place;
    }
}

void FlightScheduleManager::OnAircraftActionLifeCycleEnd(int shiftIndex)
{
    for (const auto& action : ActionsOf(shiftIndex))
        action->Dispose();
    ActionsOf(shiftIndex).clear();
}

} // namespace AppLogic
