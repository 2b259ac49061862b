#include "fleet/flights/FlightScheduleManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "config/TableManager.h"
#include "config/rows/Orders.h"
#include "fleet/AircraftModel.h"
#include "fleet/routes/AirRouteManager.h"
#include "platform/core/Log.h"
#include "platform/core/Numbers.h"
#include "platform/core/Text.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {
namespace {

std::span<DevZoneModel* const> Terminals()
{
    return SimManager::Instance().DevZoneModels().OfType(DevZoneType::Terminal);
}

} // namespace

int FlightScheduleManager::EvaluateBaseAircraftActionIncome(
    const AircraftModel& aircraft, int terminalId, int passengerNumber)
{
    // Sums and products of whole numbers are exact as doubles, and `Truncate` stops at the limit of 32 bits.
    double ticketPrice = aircraft.AttributeCurrent.TicketPrice;
    if (const AirRouteManager& routes = App::Instance().AirRouteManager(); routes.IsInited())
        ticketPrice += routes.GetAirRouteSlotBonusByTerminalId(terminalId) + routes.MapTicketPriceBonus();
    int tickets = Truncate(ticketPrice * passengerNumber);

    const TerminalScheduleAttribute* row = TableManager::Tables().TbTerminalScheduleConfig.GetOrDefault(terminalId);
    const AircraftSpecialtyData* specialty = aircraft.CurrentSpecialtyData;
    if (row && specialty && specialty->Id == row->SpecialtyIdRequire)
        tickets = Floor(static_cast<double>((specialty->BuffFactor + 1) * static_cast<float>(tickets)));
    return Truncate(
        static_cast<double>(tickets) + SimManager::Instance().DevZoneModels().Get(terminalId).TotalSettlementAmount);
}

FlightIncome FlightScheduleManager::EvaluateFinalAircraftActionIncome(
    const AircraftModel& aircraft, int terminalId, int passengerNumber)
{
    const int base = EvaluateBaseAircraftActionIncome(aircraft, terminalId, passengerNumber);
    const IncomeBoosts boosts = SimManager::CurrentBoosts();
    return {.Total = SimFormulas::BoostedPayment(base, boosts),
        .WithoutDoubleIncome =
            SimFormulas::BoostedPayment(base, {.ManagerBonus = boosts.ManagerBonus, .DoubleIncomeFactor = 1})};
}

void FlightScheduleManager::OnEarningApply(int shiftIndex) const
{
    for (const auto& action : ActionsOf(shiftIndex)) {
        try {
            ApplyAircraftEarning(*action);
            App::Instance().AirRouteManager().ApplyAirRouteExpEarning(action->TerminalId, action->AircraftId());
        } catch (const std::exception& error) { // the other flights are paid all the same
            Log::Error(Fill("The flight at terminal {0}: {1}", action->TerminalId, error.what()));
        }
    }
}

void FlightScheduleManager::ApplyAircraftEarning(const AircraftAction& action)
{
    const int passengers = action.BoardingPassengerNumber.value_or(0);
    const auto cash = static_cast<int>(
        EvaluateFinalAircraftActionIncome(action.CurrentAircraftModel, action.TerminalId, passengers).Total);
    App::Instance().AccountManager().AddCurrency(GameCurrencyType::Cash, cash);
    AnalyticsManager::OnCashGet("airport_terminal_rewards", cash);
    MessageSystem::Send(AircraftActionEarningEventData{action.AircraftId(), action.TerminalId, passengers, cash});
}

int FlightScheduleManager::GetTerminalCurrentActionIncome(int terminalId, bool isEstimate) const
{
    const AircraftAction* action = CurrentActionAt(terminalId);
    if (!action)
        return 0;
    const int passengers = isEstimate ? action->AircraftMaxCapacity() : action->BoardingPassengerNumber.value_or(0);
    return static_cast<int>(
        EvaluateFinalAircraftActionIncome(action->CurrentAircraftModel, terminalId, passengers).Total);
}

FlightIncome FlightScheduleManager::EstimateDayOf(int terminalId) const
{
    FlightIncome day;
    for (int shift = 0; shift < ScheduleShiftCount; ++shift) {
        if (const AircraftModel* aircraft = ScheduledAircraft(terminalId, shift))
            day +=
                EvaluateFinalAircraftActionIncome(*aircraft, terminalId, aircraft->AttributeCurrent.PassengerCapacity);
    }
    return day;
}

FlightIncome FlightScheduleManager::EvaluateFinalAircraftIncomeEstimated() const
{
    FlightIncome day;
    for (const DevZoneModel* terminal : Terminals())
        day += EstimateDayOf(terminal->Id());
    return day;
}

int FlightScheduleManager::EvaluateTerminalCustomerCapacity(int terminalId) const
{
    int seats = 0;
    for (int shift = 0; shift < ScheduleShiftCount; ++shift) {
        if (const AircraftModel* aircraft = ScheduledAircraft(terminalId, shift))
            seats += aircraft->AttributeCurrent.PassengerCapacity;
    }
    return seats;
}

int FlightScheduleManager::GetAllScheduledAircraftPassengerCapacity() const
{
    int seats = 0;
    for (const DevZoneModel* terminal : Terminals())
        seats += EvaluateTerminalCustomerCapacity(terminal->Id());
    return seats;
}

} // namespace AppLogic
