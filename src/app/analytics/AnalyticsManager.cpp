/*
 * Turns game events into named analytics events and user properties. Most methods just gather
 * parameters for `Hub::Event` or `Hub::Set`, while set-once and additive properties go straight to
 * `SdkAnalyticsManager`. `InitPost` picks the rating milestones that `LevelReachTokens` later
 * returns. `OnGameStart` and `OnGameExit` frame the session, and both send the cash balance.
 */
#include "app/analytics/AnalyticsManager.h"

#include "app/App.h"
#include "app/account/AccountConfig.h"
#include "app/account/AccountManager.h"
#include "app/analytics/Hub.h"
#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/sdk/SdkAppGooglePlayHandler.h"
#include "app/utility/Parsing.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"
#include "platform/tasks/Running.h"

namespace AppLogic {

namespace {

// Filled by `InitPost` and kept in ascending order of rating.
struct MilestonesAhead {
    std::map<int, std::string> Tokens;
};

AccountManager& Account()
{
    return App::Instance().AccountManager();
}

// Diamonds are taken from the configured default, cash from the balance the account holds now. A
// missing entry, text that is no number and 0 all come to 0 diamonds, and nothing is reported for
// them.
void ReportStartingAmounts()
{
    const std::string* diamonds = AccountConfig::Instance().DefaultAccountCurrency.Find(GameCurrencyType::Diamond);
    if (const int64_t amount = diamonds ? ParseNumber<int64_t>(*diamonds).value_or(0) : 0; amount != 0)
        AnalyticsManager::OnGemGet("init_diamond", amount);
    if (const int64_t cash = Account().GetCurrency(GameCurrencyType::Cash); cash > 0)
        AnalyticsManager::OnCashGet("init_cash", cash);
}

// The id may still be empty at the start, so a task waits for it and `OnGameStart` goes on
// meanwhile. If none ever arrives, the property is not set.
Task<> ReportDeviceId()
{
    co_await Until([] { return !SdkAppManager::GetDeviceId().empty(); });
    Hub::Set("attribution_id", SdkAppManager::GetDeviceId());
}

// Settings 0, 1 and 2 give C, A and B; anything else, such as -1 or 3, gives an empty name.
// `std::ssize` is signed, which keeps the comparison with an `int` free of unsigned conversion.
std::string_view DayNightName(int setting)
{
    constexpr std::string_view Names[] = {"C", "A", "B"};
    return setting >= 0 && setting < std::ssize(Names) ? Names[setting] : "";
}

/// Only two maps have user properties of their own.
bool HasProperties(int simLevelId)
{
    return simLevelId == 1 || simLevelId == 99;
}

} // namespace

void AnalyticsManager::Init()
{
    ListenToAds();
}

// A milestone equal to the current rating is kept: at rating 5, the token for 3 is left out and
// those for 5 and 8 stay. The list is not trimmed as the rating grows.
void AnalyticsManager::InitPost()
{
    for (const auto& [rating, token] : AppConfig::Instance().levelReachTokens) {
        if (rating >= Account().GlobalRating())
            RunState<MilestonesAhead>().Tokens.emplace(rating, token);
    }
}

const std::map<int, std::string>& AnalyticsManager::LevelReachTokens()
{
    return RunState<MilestonesAhead>().Tokens;
}

void AnalyticsManager::OnGameStart()
{
    // Starting amounts are reported for new account data only, so a returning player's balance is
    // not counted as a gain.
    if (Account().IsNewData)
        ReportStartingAmounts();

    Hub::Set("isdebug", Hub::BuildKind());
    Hub::Set("last_version", Host::Current().Device().Version);
    Hub::SetBalance(GameCurrencyType::Cash);
    HubUserSetOnce("first_loading_times", std::to_string(SdkAppGooglePlayHandler::GetSecondsFromStart()));
    Start(ReportDeviceId());
}

void AnalyticsManager::OnGameExit()
{
    HubUserSetOnce("first_exist_rank", std::to_string(Account().GlobalRating()));
    FlushCashPool();
    Hub::SetBalance(GameCurrencyType::Cash);
}

void AnalyticsManager::OnGuide(std::string_view step)
{
    Hub::Event("guidance", {{"step", step}});
}

// One upgrade sends two events and touches two properties. `isArea` chooses both the event's type
// and the total that grows by 1: `total_up_area` or `total_up_item`.
void AnalyticsManager::OnAreaItemLeUp(bool isArea, int areaBelongId, int areaItemId, int levelId)
{
    Hub::Event("levelup",
        {{"levelup_type", isArea ? "area" : "item"}, {"area", areaBelongId}, {"item_id", areaItemId},
            {"level_id", levelId}});
    Hub::Event("score_value_up");
    Hub::Set("last_levelup_date", AppTimeUtil::GetNowSecond());
    HubUserAdd(isArea ? "total_up_area" : "total_up_item", "1");
}

void AnalyticsManager::OnTask(int id, std::string_view status)
{
    Hub::Event("task", {{"task_id", id}, {"task_status", status}});
}

void AnalyticsManager::OnDaySwitch(int beforeSetting, int afterSetting)
{
    Hub::Event(
        "day_switch", {{"before_effect", DayNightName(beforeSetting)}, {"after_effect", DayNightName(afterSetting)}});
}

void AnalyticsManager::OnMapEvent(std::string_view eventType, std::string_view completeType)
{
    Hub::Event("map_event", {{"event_id", eventType}, {"complete_type", completeType}});
}

void AnalyticsManager::OnGlobalRatingChangeUserSet()
{
    Hub::Set("last_rank", Account().GlobalRating());
}

// Maps other than 1 and 99 are dropped without a word. The id becomes part of the key: map 99 sets
// `map99_levelup_time`.
void AnalyticsManager::OnSimLevelUpgradeCounterUserSet(int simLevelId, int counter)
{
    if (HasProperties(simLevelId))
        Hub::Set(Fill("map{0}_levelup_time", simLevelId), counter);
}

void AnalyticsManager::OnNoAdChanged(bool isNoAd)
{
    HubUserSetOnce("no_ads", isNoAd ? "True" : "False");
}

void AnalyticsManager::OnSeasonPassLevelPass(int level)
{
    Hub::Set("season_pass_level", level);
}

void AnalyticsManager::OnSeasonPass(int level, std::string_view passType)
{
    Hub::Event("seasonpass_reward_claim", {{"reward_lv", level}, {"pass_type", passType}});
}

void AnalyticsManager::OnSeasonPassPurchase(std::string_view status)
{
    Hub::Event("seasonpass_purchase", {{"page_staus", status}});
}

void AnalyticsManager::OnGrowthFundRewardApplied(int gradeId, bool isFreeGrade)
{
    Hub::Event("growthfund", {{"fund_id", gradeId}, {"fund_type", isFreeGrade ? "base" : "advanced"}});
}

void AnalyticsManager::OnSevenDaySignInRewardApplied(int days, SignInRewardType rewardType)
{
    // Indexed by the enum's value: `Free` is 0, `WatchAd` 1, `Purchase` 2. There is no range
    // check, so a new reward type needs a name here at the matching place.
    constexpr std::string_view Names[] = {"free", "ads", "fees"};
    Hub::Event(
        "sevensign_reward_claim", {{"reward_days", days}, {"rewards_type", Names[static_cast<int>(rewardType)]}});
}

void AnalyticsManager::OnOnlineDurationRewardApplied(int onlineTimes)
{
    Hub::Event("onlinetime_reward_claim", {{"reward_times", onlineTimes}});
}

void AnalyticsManager::OnRankSystemSettle(int rankWhenSettle, int scoreWhenSettle)
{
    Hub::Event("airport_rank_claim", {{"rank_number", rankWhenSettle}, {"rank_point", scoreWhenSettle}});
}

void AnalyticsManager::OnTurntableRewardApply(
    int groupId, GameCurrencyType costType, int cost, int totalSpinTimesInGroup)
{
    Hub::Event("turntable_raffle",
        {{"group_id", groupId}, {"cost_currency_type", costType}, {"cost_currency_number", cost},
            {"times_in_group", totalSpinTimesInGroup}});
}

// Reports one opening, single or ten at once, with what it cost. The no-ads flag is the account's
// at the time of the call.
void AnalyticsManager::OnGachaBoxOpen(int poolId, GachaV2::GachaPaymentMethod paymentMethod, bool isTenGacha,
    int64_t diamondsConsume, int64_t wrenchConsume)
{
    // Indexed by the payment method's number, which must lie in 0 to 3. Methods 0 and 3 both
    // report "free", so the event does not tell them apart.
    constexpr std::string_view Sources[] = {"free", "ads", "pay", "free"}; // the last: opened with score
    Hub::Event("box_open",
        {{"pool_id", poolId}, {"res_source", Sources[static_cast<int>(paymentMethod)]},
            {"open_type", isTenGacha ? "ten" : "once"}, {"no_ads", Account().IsNoAds() ? "noads" : "ads"},
            {"diamond_number", diamondsConsume}, {"wrench_number", wrenchConsume}});
    // Only a draw that cost diamonds counts here; one paid with wrenches alone sends just the
    // event above.
    if (diamondsConsume > 0)
        OnDiamondGachaInThreeDays();
}

// Whether the order assistant is bought is looked up at this moment, so call it before anything
// changes that for the delivered order.
void AnalyticsManager::OnOrderDeliver(int orderId, bool isAdsOrder)
{
    Hub::Event("order_deliver",
        {{"order_id", orderId}, {"order_type", isAdsOrder ? "ad" : "normal"},
            {"is_manager_enable", Account().IsEmployeeBuffBought(EmployeeId::OrderAssistant) ? "true" : "false"}});
}

void AnalyticsManager::OnOrderSlotUnlock(int slotId)
{
    Hub::Event("orderslot_unlock", {{"slot_id", slotId}});
}

void AnalyticsManager::OnOrderRatingChangeEvent()
{
    Hub::Event("order_rank");
}

// Follows the same rule as the upgrade counter: map 1 sets `last_order_rank_1`, and maps other
// than 1 and 99 set nothing.
void AnalyticsManager::OnOrderRatingChangeUserSet(int simLevelId, int rating)
{
    if (HasProperties(simLevelId))
        Hub::Set(Fill("last_order_rank_{0}", simLevelId), rating);
}

void AnalyticsManager::OnEmployeeInfoPageOpen(int employeeActorId)
{
    Hub::Event("manager_pop", {{"manager_id", employeeActorId}});
}

// Key and value are copied into strings here, so callers may pass views of temporaries.
void AnalyticsManager::HubUserSetOnce(std::string_view key, std::string_view value)
{
    SdkAnalyticsManager::HubUserSetOnce({{std::string(key), std::string(value)}});
}

void AnalyticsManager::HubUserSet(std::string_view key, std::string_view value)
{
    Hub::Set(key, value);
}

// The amount travels as text: callers pass "1" to count one more.
void AnalyticsManager::HubUserAdd(std::string_view key, std::string_view value)
{
    SdkAnalyticsManager::HubUserAdd({{std::string(key), std::string(value)}});
}

} // namespace AppLogic
