/*
 * Turns currency gains, spends and aircraft gains into hub events and user properties. The
 * currency handlers each pick a CurrencyFamily and pass it to Report, which sends the event and
 * then refreshes the balance property. Report reads the balance from the account and works
 * backwards to the amount before, so the account must already be changed when a handler is called.
 * Cash gains also collect in a CashPool held in the run state, which is sent as one sum after
 * every few gains.
 */
#include "app/analytics/AnalyticsManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/Hub.h"
#include "config/enums/AircraftQualityType.h"
#include "fleet/AircraftManager.h"
#include "platform/core/CountUp.h"
#include "platform/core/RunState.h"

#include <utility>

namespace AppLogic {

namespace {

using enum GameCurrencyType;

/// Cash comes with every passenger, so its total is reported in batches.
struct CashPool {
    static constexpr int BatchSize = 5;

    // Sum of the gains since the pool was last emptied.
    int64_t Cash = 0;
    // Counts calls, not money, so a small gain fills the batch as fast as a large one.
    int Gains = 0;
};

/// Currencies that share their events, told apart by a parameter.
struct CurrencyFamily {
    // Report appends "get" or "use", so "gem" becomes "gemget" or "gemuse".
    std::string_view EventStem;
    // Empty for a family with a single currency. Report then leaves the kind out of the event.
    std::string_view KindKey;
    // The list doesn't own its elements. The families are namespace constants, so the arrays
    // behind them last as long as they do; a family built in a function and returned would point
    // at a dead array.
    std::initializer_list<std::pair<GameCurrencyType, std::string_view>> Kinds;

    // The empty result doubles as a membership test in OnCurrencyConsume, so a kind must not have
    // an empty name.
    std::string_view KindOf(GameCurrencyType type) const // empty for a stranger
    {
        for (const auto& [member, name] : Kinds) {
            if (member == type)
                return name;
        }
        return {};
    }
};

// These three have no kinds, so KindOf is empty for every type and OnCurrencyConsume has to name
// their currencies itself.
const CurrencyFamily Gems{"gem"};
const CurrencyFamily Cashes{"cash"};
const CurrencyFamily GoldCoins{"goldcoin"};
const CurrencyFamily Wrenches{
    "wrench", "wrench_type", {{Wrench, "basic"}, {SliverWrench, "mid"}, {GoldenWrench, "high"}}};
const CurrencyFamily Widgets{"widget", "widget_quality", {{Widget, "basic"}, {AdvancedWidget, "advanced"}}};
const CurrencyFamily Fragments{"fragment", "fragmen_quality",
    {{AircraftFragmentLegend, "S"}, {AircraftFragmentEpic, "A"}, {AircraftFragmentRare, "B"},
        {AircraftFragmentNormal, "C"}}};

enum class Change { Get, Use };

// The type must belong to the family, or the kind is sent as an empty text.
void Report(const CurrencyFamily& family, Change change, GameCurrencyType type, std::string_view source, int64_t number)
{
    const int64_t balance = App::Instance().AccountManager().GetCurrency(type);
    // Undoes the change to find the earlier amount: a gain of 30 that left 130 gives 100, and so
    // does a spend of 30 that left 70.
    const int64_t before = change == Change::Get ? balance - number : balance + number;
    const Hub::Parameter parameters[] = {
        {family.KindKey, family.KindOf(type)}, {"res_source", source}, {"number", number}, {"last_amount", before}};
    // The kind has to stay first in the array, because starting the span at 1 is what drops it for
    // a family without a kind key.
    Hub::Event(std::string(family.EventStem) + (change == Change::Get ? "get" : "use"),
        std::span(parameters).subspan(family.KindKey.empty() ? 1 : 0));
    // Does nothing for fragments, which have no balance property in the hub's table.
    Hub::SetBalance(type);
}

struct FleetShare {
    std::string_view Letter;
    std::string_view Property;
    int Count = 0;
};

// A quality outside the four cases gives an empty share, and OnAircraftGet takes its empty
// Property as the sign to set nothing.
FleetShare ShareOf(AircraftQualityType quality)
{
    const AircraftManager& fleet = App::Instance().AircraftManager();
    switch (quality) {
    case AircraftQualityType::Legend:
        return {"S", "last_aircraft_s", fleet.SAircraftCount()};
    case AircraftQualityType::Epic:
        return {"A", "last_aircraft_a", fleet.AAircraftCount()};
    case AircraftQualityType::Rare:
        return {"B", "last_aircraft_b", fleet.BAircraftCount()};
    case AircraftQualityType::Normal:
        return {"C", "last_aircraft_c", fleet.CAircraftCount()};
    }
    return {};
}

} // namespace

void AnalyticsManager::OnGemGet(std::string_view source, int64_t number)
{
    Report(Gems, Change::Get, Diamond, source, number);
}

void AnalyticsManager::OnGemConsume(std::string_view source, int64_t number)
{
    Report(Gems, Change::Use, Diamond, source, number);
}

void AnalyticsManager::OnCashGet(std::string_view source, int64_t number)
{
    Report(Cashes, Change::Get, Cash, source, number);

    CashPool& pool = RunState<CashPool>();
    CountUp(pool.Cash, number);
    // Gains of 10, 20, 30, 40 and 50 send five events but only one total of 150, on the fifth.
    if (++pool.Gains >= CashPool::BatchSize)
        FlushCashPool();
}

void AnalyticsManager::FlushCashPool()
{
    // Swaps in an empty pool before sending, so no gain is counted in two totals. With no gains
    // since the last flush nothing is sent.
    if (const CashPool pool = std::exchange(RunState<CashPool>(), {}); pool.Gains > 0)
        HubUserAdd("total_get_cash", std::to_string(pool.Cash));
}

void AnalyticsManager::OnCashConsume(std::string_view source, int64_t number)
{
    Report(Cashes, Change::Use, Cash, source, number);
}

void AnalyticsManager::OnGoldGet(std::string_view source, int64_t number)
{
    Report(GoldCoins, Change::Get, Gold, source, number);
}

void AnalyticsManager::OnGoldConsume(std::string_view source, int64_t number)
{
    Report(GoldCoins, Change::Use, Gold, source, number);
}

void AnalyticsManager::OnWrenchgetGet(std::string_view source, GameCurrencyType wrenchType, int64_t number)
{
    Report(Wrenches, Change::Get, wrenchType, source, number);
}

void AnalyticsManager::OnWrenchgetConsume(std::string_view source, GameCurrencyType wrenchType, int64_t number)
{
    Report(Wrenches, Change::Use, wrenchType, source, number);
}

void AnalyticsManager::OnWidgetGet(std::string_view source, GameCurrencyType widgetType, int64_t number)
{
    Report(Widgets, Change::Get, widgetType, source, number);
}

void AnalyticsManager::OnWidgetConsume(std::string_view source, GameCurrencyType widgetType, int64_t number)
{
    Report(Widgets, Change::Use, widgetType, source, number);
}

// Takes the number before the type, the other way round from the wrench and widget handlers.
void AnalyticsManager::OnFragmentGet(std::string_view source, int64_t number, GameCurrencyType type)
{
    Report(Fragments, Change::Get, type, source, number);
}

void AnalyticsManager::OnFragmentConsume(std::string_view source, int64_t number, GameCurrencyType type)
{
    Report(Fragments, Change::Use, type, source, number);
}

void AnalyticsManager::OnCurrencyConsume(std::string_view source, GameCurrencyType type, int64_t number)
{
    switch (type) {
    case Cash:
        return OnCashConsume(source, number);
    case Diamond:
        return OnGemConsume(source, number);
    case Gold:
        return OnGoldConsume(source, number);
    // The kinds of the three families don't overlap, so one event is sent at most. A type that is
    // in none of them is passed over silently.
    default:
        for (const CurrencyFamily* family : {&Wrenches, &Widgets, &Fragments}) {
            if (!family->KindOf(type).empty())
                Report(*family, Change::Use, type, source, number);
        }
    }
}

void AnalyticsManager::OnAircraftGet(int id, std::string_view source, AircraftQualityType qualityType)
{
    // The count is read from the fleet now, so it includes the new aircraft only if that was added
    // before this call.
    const FleetShare share = ShareOf(qualityType);
    Hub::Event("aircraftget",
        {{"aircraft_id", id}, {"aircraft_quality", share.Letter}, {"res_source", source}, {"number", 1},
            {"last_amount", 0}});
    if (!share.Property.empty())
        Hub::Set(share.Property, share.Count);
}

// Takes the balance from the caller, unlike Hub::SetBalance, which writes the same property from
// the account.
void AnalyticsManager::OnCashChanged(int64_t value)
{
    Hub::Set("last_cash", value);
}

void AnalyticsManager::OnGemChanged(int64_t value)
{
    Hub::Set("last_gem", value);
}

void AnalyticsManager::OnGoldChanged(int64_t value)
{
    Hub::Set("last_goldcoin", value);
}

} // namespace AppLogic
