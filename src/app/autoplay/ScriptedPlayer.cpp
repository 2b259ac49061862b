/*
 * Runs the player as one endless task, which at each turn goes home, does a round of chores, buys
 * the next goal or idles. Trades and tips reach `Earn` as events, and the recent ones give the
 * income by which `NextGoal` decides whether to save for a zone. `LeanBack` and `GoOn` merely set
 * flags that the task reads between its steps, so whatever is under way gets finished first.
 */
#include "app/autoplay/ScriptedPlayer.h"

#include "app/autoplay/Hands.h"
#include "app/autoplay/ZonePageHands.h"
#include "fleet/flights/FlightEvents.h"
#include "platform/host/Clock.h"
#include "platform/tasks/Running.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr double IncomeWindowMinutes = 2; // tips come once a minute, so a whole number of them
constexpr float SecondsBetweenLooks = 0.25f;
constexpr double MinutesAfterAFailedChore = 2;

int64_t PriceOf(const SimObjectModel& model)
{
    // A model without a price counts as 0, and so sorts before those that cost something.
    return model.GetFirstUpgradeCost().value_or(GameCurrencyNum()).Num;
}

/// At the same price, something new beats a level more.
bool IsBetterBuy(const SimObjectModel& a, const SimObjectModel& b)
{
    return std::pair(PriceOf(a), a.Level() > 0) < std::pair(PriceOf(b), b.Level() > 0);
}

/// Nothing but cash is missing for its next level.
bool IsOnOffer(const SimObjectModel& model)
{
    const DevZoneModel& zone = model.OwnerDevZoneModel();
    // A zone's own level needs the zone not to be upgrading; a facility's needs its zone to be
    // operational.
    const bool hasButton = &model == &zone ? !zone.IsUpgrading() : zone.IsOperational();
    const auto price = model.GetFirstUpgradeCost();
    const bool costsDiamonds = price && price->Type == GameCurrencyType::Diamond;
    return hasButton && !costsDiamonds && model.MeetNextLevelUnlockCondition() && model.CheckUpgradeConsume();
}

} // namespace

ScriptedPlayer::ScriptedPlayer() : _startSeconds(FrameTime().UnscaledTotal)
{
    for (Chore& chore : AllChores())
        _duties.push_back({std::move(chore)});
    _subscriptions.Add<TradeSettlementEvent>([this](const TradeSettlementEvent& trade) {
        ++_services;
        Earn(trade.SettlementAmount);
    });
    _subscriptions.Add<TipSettlementEvent>([this](const TipSettlementEvent& tips) { Earn(tips.SettlementAmount); });
    _subscriptions.Add<AircraftActionEarningEventData>([this] { ++_flights; });
    // Started last, since `Play` begins with a round over `_duties`.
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
    // The payment just added is never too old, so the loop stops there at the latest and the queue
    // can't run empty.
    while (_latePayments.front().Minute < MinutesPlayed() - IncomeWindowMinutes)
        _latePayments.pop_front();
}

double ScriptedPlayer::IncomePerMinute() const
{
    double sum = 0;
    for (const Payment& payment : _latePayments)
        sum += payment.Amount;
    // Early on, the window is only as long as the play so far, but at least a minute: 300 earned
    // by minute 1.5 make 200 a minute, and 600 within the window at minute 10 make 300.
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
        // At an income of 200 a minute, a zone of up to 600 is within reach. The first such zone
        // is returned even if cheaper levels are on offer, and `Play` buys nothing else while it
        // saves.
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
    co_await DoChores(); // at once, or it would miss the opening
    for (;;) {
        if (_isLeaningBack || !Hands::IsUndisturbed()) {
            // The flag is read after the way home, so a `GoOn` in the meantime leaves the player
            // not at rest.
            _isAtRest = co_await Hands::GoHome() && _isLeaningBack;
            // `GoHome` returns without waiting when it is already there; without this frame the
            // loop would never yield.
            co_await NextFrame();
        } else if (MinutesPlayed() >= _nextRoundMinute) {
            co_await DoChores();
        } else if (SimObjectModel* goal = NextGoal(); goal && goal->CheckUpgradeCost()) {
            // Both must end, so even a quick or failed purchase takes the full four seconds.
            co_await WhenAll(Buy(*goal), UnscaledSeconds(SecondsBetweenPurchases));
        } else {
            co_await WhenAll(ZonePageHands::ClosePage(), UnscaledSeconds(SecondsBetweenLooks));
        }
    }
}

Task<> ScriptedPlayer::DoChores()
{
    for (Duty& duty : _duties) {
        // `GoHome` comes last because it takes time and closes pages, which only a chore that is
        // due is worth.
        if (_isLeaningBack || MinutesPlayed() < duty.PutOffUntilMinute || !duty.IsDue() || !co_await Hands::GoHome())
            continue;
        co_await duty.Do();
        co_await Hands::GoHome();
        // Success is judged by the chore no longer being due. One that fails at minute 7 is left
        // until minute 9.
        if (!duty.IsDue()) {
            ++duty.TimesDone;
        } else {
            ++duty.TimesFailed;
            duty.PutOffUntilMinute = MinutesPlayed() + MinutesAfterAFailedChore;
        }
    }
    // Counted from the end of the round, however long that took.
    _nextRoundMinute = MinutesPlayed() + SecondsBetweenRounds / 60;
}

Task<> ScriptedPlayer::Buy(SimObjectModel& model)
{
    // Noted before buying, as the level may have risen by the time the task resumes. A failed
    // purchase leaves no record.
    Purchase purchase{.Id = model.Id(), .Level = model.Level() + 1, .NameIdt = model.NameIdt()};
    if (!co_await ZonePageHands::BuyLevel(model))
        co_return;
    purchase.Minute = MinutesPlayed();
    _purchases.push_back(std::move(purchase));
}

} // namespace AppLogic
