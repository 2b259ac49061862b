#include "app/autoplay/ScriptedPlayer.h"

#include "app/App.h"
#include "app/autoplay/ZonePageHands.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/tasks/Running.h"
#include "progression/guides/TutorialManager.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr double IncomeWindowMinutes = 2; // tips come once a minute, so a whole number of them
constexpr float SecondsBetweenLooks = 0.25f;
constexpr int FlightsAtALaterTerminal = 3;

int64_t PriceOf(const SimObjectModel& model)
{
    return model.GetFirstUpgradeCost().value_or(GameCurrencyNum()).Num;
}

/// At the same price, something new beats a level more.
bool IsBetterBuy(const SimObjectModel& a, const SimObjectModel& b)
{
    return std::pair(PriceOf(a), a.Level() > 0) < std::pair(PriceOf(b), b.Level() > 0);
}

/// Nothing but money is missing for its next level.
bool IsOnOffer(const SimObjectModel& model)
{
    const DevZoneModel& zone = model.OwnerDevZoneModel();
    const bool hasButton = &model == &zone ? !zone.IsUpgrading() : zone.IsOperational();
    return hasButton && model.MeetNextLevelUnlockCondition() && model.CheckUpgradeConsume();
}

/// The question for a review comes up by itself, and lies over everything.
void DeclineQuestion()
{
    if (!App::Instance().UIManager().IsPageOpen(UIPageId::MessageDialogPage))
        return;
    Host::Current().Input().PressKey(Key::Back);
    Host::Current().Input().ReleaseKey(Key::Back);
}

/// Gives the aircraft that terminal's next empty hour in place of the one that it has.
void Schedule(FlightScheduleManager& flights, const AircraftModel& aircraft, int terminalId)
{
    if (!flights.ValidateAssignAircraft(terminalId, aircraft.Id))
        return;
    const std::vector<int>& table = flights.CurrentSimLevelScheduleModel().Find(terminalId)->ScheduleTable;
    for (int hoursOn = 0; hoursOn < FlightScheduleManager::ScheduleShiftCount; ++hoursOn) {
        const int shift = (flights.NextShiftIndex() + hoursOn) % FlightScheduleManager::ScheduleShiftCount;
        if (table[static_cast<size_t>(shift)] != FlightScheduleManager::NoAircraft)
            continue;
        if (aircraft.AssignedTerminalId)
            flights.UnassignAircraftFromScheduleTable(*aircraft.AssignedTerminalId, aircraft.AssignedScheduleIndex);
        flights.AssignAircraftToScheduleTable(aircraft.Id, terminalId, shift);
        return;
    }
}

/// Every aircraft flies from the first terminal, but for a few that move on to each later one.
void PlanFlights()
{
    FlightScheduleManager& flights = App::Instance().FlightScheduleManager();
    const auto& terminals = flights.CurrentSimLevelScheduleModel().TerminalDataInSimLevel;
    for (const auto& terminal : terminals) {
        if (!terminal.DevZoneModel->IsOperational())
            continue;
        const int firstId = terminals.front().TerminalId;
        for (const AircraftModel* aircraft : App::Instance().AircraftManager().GetAllAircraftModel()) {
            const bool belongsHere = terminal.TerminalId == firstId ? !aircraft->AssignedTerminalId
                                                                    : aircraft->AssignedTerminalId == firstId
                    && flights.GetCurrentAssignedAircraftCount(terminal.TerminalId) < FlightsAtALaterTerminal;
            if (belongsHere)
                Schedule(flights, *aircraft, terminal.TerminalId);
        }
    }
    if (flights.CurrentSimLevelScheduleModel().IsAlteredButNotSaved)
        flights.ApplyCurrentLevelScheduleToArchive();
}

} // namespace

ScriptedPlayer::ScriptedPlayer()
    : _startSeconds(FrameTime().UnscaledTotal),
      _trade(MessageSystem::Subscribe<TradeSettlementEvent>([this](const TradeSettlementEvent& trade) {
          ++_services;
          Earn(trade.SettlementAmount);
      })),
      _tips(MessageSystem::Subscribe<TipSettlementEvent>(
          [this](const TipSettlementEvent& tips) { Earn(tips.SettlementAmount); }))
{
    StartFor(*this, Play());
}

double ScriptedPlayer::MinutesPlayed() const
{
    return (FrameTime().UnscaledTotal - _startSeconds) / 60;
}

void ScriptedPlayer::Earn(int amount)
{
    _cashEarned += amount;
    _latePayments.push_back({MinutesPlayed(), amount});
    while (_latePayments.front().Minute < MinutesPlayed() - IncomeWindowMinutes)
        _latePayments.pop_front();
}

double ScriptedPlayer::IncomePerMinute() const
{
    double sum = 0;
    for (const Payment& payment : _latePayments)
        sum += payment.Amount;
    return sum / std::clamp(MinutesPlayed(), 1.0, IncomeWindowMinutes);
}

SimObjectModel* ScriptedPlayer::NextGoal() const
{
    const SimManager& sim = SimManager::Instance();
    SimObjectModel* cheapest = nullptr;
    const auto consider = [&](SimObjectModel& model) {
        if (IsOnOffer(model) && (!cheapest || IsBetterBuy(model, *cheapest)))
            cheapest = &model;
    };

    for (DevZoneModel* zone : sim.DevZoneModels().List()) {
        const bool isWithinReach = static_cast<double>(PriceOf(*zone)) <= MinutesWorthSaving * IncomePerMinute();
        if (!zone->IsBuilt() && IsOnOffer(*zone) && isWithinReach)
            return zone;
        consider(*zone);
    }
    for (FacilityModel* facility : sim.FacilityModels().List())
        consider(*facility);
    return cheapest;
}

Task<> ScriptedPlayer::Play()
{
    for (;;) {
        co_await Until([] { return !TutorialManager::IsGuideRunning(); });
        DeclineQuestion();
        PlanFlights();
        SimObjectModel* goal = _isLeaningBack ? nullptr : NextGoal();
        if (goal && goal->CheckUpgradeCost())
            co_await WhenAll(Buy(*goal), UnscaledSeconds(SecondsBetweenPurchases));
        else
            co_await WhenAll(ZonePageHands::ClosePage(), UnscaledSeconds(SecondsBetweenLooks));
    }
}

Task<> ScriptedPlayer::Buy(SimObjectModel& model)
{
    Purchase purchase{.Id = model.Id(), .Level = model.Level() + 1, .NameIdt = model.NameIdt()};
    if (!co_await ZonePageHands::BuyLevel(model))
        co_return;
    purchase.Minute = MinutesPlayed();
    _purchases.push_back(std::move(purchase));
}

} // namespace AppLogic
