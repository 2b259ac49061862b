/*
 * Passes events and user properties to the SDK's hub as text. Event gathers the common parameters
 * afresh for each call, so they show the game at the moment of sending. SetBalance shares its key
 * table with those parameters, which keeps a balance under one name in both places.
 */
#include "app/analytics/Hub.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/sdk/SdkAppManager.h"
#include "fleet/AircraftManager.h"
#include "framework/console/GameConsoleConfig.h"
#include "orders/board/OrderManager.h"
#include "sim/SimManager.h"

namespace AppLogic {

namespace {

// A new entry here adds both a parameter to every event and a user property to SetBalance.
constexpr std::pair<GameCurrencyType, std::string_view> BalanceKeys[] = {
    {GameCurrencyType::Cash, "last_cash"},
    {GameCurrencyType::Diamond, "last_gem"},
    {GameCurrencyType::Gold, "last_goldcoin"},
    {GameCurrencyType::Wrench, "last_commen_wrench"},
    {GameCurrencyType::SliverWrench, "last_rare_wrench"},
    {GameCurrencyType::GoldenWrench, "last_epic_wrench"},
    {GameCurrencyType::Widget, "last_widget"},
    {GameCurrencyType::AdvancedWidget, "last_advancedwidget"},
};

// Balances are read after the change being reported, while the "last_amount" that a currency event
// adds holds the one before it.
void AddHubBaseParams(PhoneMap& parameters)
{
    const App& app = App::Instance();
    const AccountManager& account = app.AccountManager();
    const auto add = [&](std::string_view key, int64_t value) { parameters.emplace_back(key, std::to_string(value)); };

    add("map_id", app.SimManager().TargetLevelId());
    add("rank", account.GlobalRating());
    add("order_rank", app.OrderManager().CurrentSimLevelOrderRating());
    for (const auto& [type, key] : BalanceKeys)
        add(key, account.GetCurrency(type));
    // Stands outside the table, so it goes with events but SetBalance sets no property for it.
    add("last_turntableraffleticket", account.GetCurrency(GameCurrencyType::TurntableRaffleTicket));
    add("last_aircraft_s", app.AircraftManager().SAircraftCount());
    add("last_aircraft_a", app.AircraftManager().AAircraftCount());
    add("last_aircraft_b", app.AircraftManager().BAircraftCount());
    add("last_aircraft_c", app.AircraftManager().CAircraftCount());
    parameters.emplace_back("isdebug", Hub::BuildKind());
    // Left out altogether while there is no user info.
    if (const UserInfoJsonInfo* user = SdkAppManager::UserInfo())
        parameters.emplace_back("archive_id", user->ArchiveId());
}

} // namespace

void Hub::Event(std::string_view eventId, std::span<const Parameter> parameters)
{
    PhoneMap all;
    AddHubBaseParams(all);
    // Values of different types are formatted to text here, as the map holds only strings.
    for (const Parameter& parameter : parameters)
        all.emplace_back(parameter.Key, parameter.Value.Format({}));
    SdkAnalyticsManager::HubEvent(eventId, all);
}

void Hub::Set(std::string_view key, const FillArgument& value)
{
    SdkAnalyticsManager::HubUserSet({{std::string(key), value.Format({})}});
}

void Hub::SetBalance(GameCurrencyType type)
{
    // A currency without an entry falls through the loop and nothing is sent.
    for (const auto& [currency, key] : BalanceKeys) {
        if (currency == type)
            Set(key, App::Instance().AccountManager().GetCurrency(type));
    }
}

std::string_view Hub::BuildKind()
{
    return GameConsoleConfig::Instance().IsDebug ? "debug" : "online";
}

} // namespace AppLogic
