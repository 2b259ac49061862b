/*
 * Gives the game one static interface for analytics, so callers need no object and the class
 * itself holds no data. `Init` hooks up the ad messages, `InitPost` follows when the rating is
 * known, and `OnGameStart` and `OnGameExit` mark the session. The other operations are called at
 * the moment their event happens. Enums from elsewhere are only declared, which spares callers the
 * headers that define them.
 */
#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace cfg {
// The underlying type given here must match the one in the definition, or the two declarations
// conflict. The same holds for the enums below.
enum class AdEventId : int;
enum class AircraftQualityType : int;
enum class GameCurrencyType : int;
} // namespace cfg

namespace AppLogic {

// The order matters: `OnSevenDaySignInRewardApplied` uses the value as an index into its names.
enum class SignInRewardType { Free, WatchAd, Purchase };

namespace GachaV2 {
// `OnGachaBoxOpen` uses the value as an index into four names, so a fifth method needs a name
// there.
enum class GachaPaymentMethod : int;
}

/// One operation for each kind of game event: it gathers the parameters and sends them through the SDK.
/// Gains and spends are reported after the balance has changed.
class AnalyticsManager {
public:
    // Until this has run, shown, clicked and paid ads are not reported by this class.
    static void Init();
    static void InitPost(); // once the global rating is known
    /// The attribution tokens of the ratings that lay ahead at the start, by rating. No event is sent from them.
    static const std::map<int, std::string>& LevelReachTokens();
    // Needs the account's data, as it reads the new-data mark and the cash balance.
    static void OnGameStart();
    static void OnGameExit();

    // Currencies and aircraft
    static void OnGemGet(std::string_view source, int64_t number);
    static void OnGemConsume(std::string_view source, int64_t number);
    static void OnCashGet(std::string_view source, int64_t number);
    static void OnCashConsume(std::string_view source, int64_t number);
    static void OnGoldGet(std::string_view source, int64_t number);
    static void OnGoldConsume(std::string_view source, int64_t number);
    static void OnWrenchgetGet(std::string_view source, GameCurrencyType wrenchType, int64_t number);
    static void OnWrenchgetConsume(std::string_view source, GameCurrencyType wrenchType, int64_t number);
    static void OnWidgetGet(std::string_view source, GameCurrencyType widgetType, int64_t number);
    static void OnWidgetConsume(std::string_view source, GameCurrencyType widgetType, int64_t number);
    static void OnFragmentGet(std::string_view source, int64_t number, GameCurrencyType type);
    static void OnFragmentConsume(std::string_view source, int64_t number, GameCurrencyType type);
    static void OnCurrencyConsume(std::string_view source, GameCurrencyType type, int64_t number); // whichever fits
    static void OnAircraftGet(int id, std::string_view source, AircraftQualityType qualityType);
    static void OnCashChanged(int64_t value);
    static void OnGemChanged(int64_t value);
    static void OnGoldChanged(int64_t value);
    // Sends its token at every call within three days of the first login. The gacha counterpart
    // below sends its own only once.
    static void OnDiamondUseInThreeDays();

    // Progress
    static void OnGuide(std::string_view step);
    static void OnAreaItemLeUp(bool isArea, int areaBelongId, int areaItemId, int levelId);
    static void OnTask(int id, std::string_view status);
    // Settings outside 0 to 2 are sent with an empty name.
    static void OnDaySwitch(int beforeSetting, int afterSetting);
    static void OnMapEvent(std::string_view eventType, std::string_view completeType);
    // Takes the rating from the account, so call it after the rating has changed.
    static void OnGlobalRatingChangeUserSet();
    // Has an effect for maps 1 and 99 only, like `OnOrderRatingChangeUserSet`.
    static void OnSimLevelUpgradeCounterUserSet(int simLevelId, int counter);
    static void OnNoAdChanged(bool isNoAd);

    // Features
    static void OnSeasonPassLevelPass(int level);
    static void OnSeasonPass(int level, std::string_view passType);
    static void OnSeasonPassPurchase(std::string_view status);
    static void OnGrowthFundRewardApplied(int gradeId, bool isFreeGrade);
    static void OnSevenDaySignInRewardApplied(int days, SignInRewardType rewardType);
    static void OnOnlineDurationRewardApplied(int onlineTimes);
    static void OnRankSystemSettle(int rankWhenSettle, int scoreWhenSettle);
    static void OnTurntableRewardApply(int groupId, GameCurrencyType costType, int cost, int totalSpinTimesInGroup);
    // With `diamondsConsume` above 0 it also calls `OnDiamondGachaInThreeDays`.
    static void OnGachaBoxOpen(int poolId, GachaV2::GachaPaymentMethod paymentMethod, bool isTenGacha,
        int64_t diamondsConsume, int64_t wrenchConsume);
    static void OnOrderDeliver(int orderId, bool isAdsOrder);
    static void OnOrderSlotUnlock(int slotId);
    static void OnOrderRatingChangeEvent();
    static void OnOrderRatingChangeUserSet(int simLevelId, int rating);
    static void OnEmployeeInfoPageOpen(int employeeActorId);

    // Rewarded videos
    static void OnRewardVideoBtnShow(AdEventId id); // reported once until the count is reset
    // Lets the next `OnRewardVideoBtnShow` of this placement report again. The ad manager calls it
    // when a button leaves the display, and the ad listener when a video is shown.
    static void ResetPageAdShowCount(AdEventId id);
    // With `isFake` set, nothing is sent.
    static void OnGetVideoReward(AdEventId id, bool isFake);

    // User properties
    static void HubUserSetOnce(std::string_view key, std::string_view value);
    static void HubUserSet(std::string_view key, std::string_view value);
    // `value` is the amount to add, written as text.
    static void HubUserAdd(std::string_view key, std::string_view value);

private:
    static void ListenToAds();
    static void FlushCashPool();
    static void OnDiamondGachaInThreeDays();
};

} // namespace AppLogic
