#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/analytics/AnalyticsRecordManager.h"
#include "app/sdk/AdsInterVideoTipCanvas.h"
#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAdManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "app/utility/GameItemUtility.h"
#include "config/rows/GameItems.h"
#include "platform/scene/SceneObject.h"
#include "records/RecordManager.h"
#include "sim/Airport.h"
#include "support/PhoneCalls.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum cfg::GameCurrencyType;
using testing::ElementsAre;

namespace {

/// The reward is one piece of gold.
bool AskForReward(TestGame& game, AdEventError* error = nullptr)
{
    return game.App().AdEventManager().TryCallAdEvent(
        AdEventId::OfflineReward, [&] { game.Account().AddCurrency(Gold, 1); }, error);
}

int64_t Rewards(TestGame& game)
{
    return game.Balance(Gold);
}

void EarnFromAd(TestGame& game, int thousandthsOfDollar)
{
    const std::string json = R"({"ad_source": "net", "value": )" + std::to_string(thousandthsOfDollar) + "}";
    game.Phone().Answer("SdkAdGooglePlayHandler", "OnAdRevenuePaid", json);
    game.Step();
}

} // namespace

TEST(Ads, TicketsPayFirstThenAVideoThatMustBeWatched)
{
    TestGame game;
    const PhoneCalls phone(game.Phone());
    game.SetBalance(AdTicket, 1);

    ASSERT_TRUE(AskForReward(game));
    EXPECT_EQ(Rewards(game), 1);
    EXPECT_EQ(game.Balance(AdTicket), 0);

    ASSERT_TRUE(AskForReward(game));
    game.Tap("BtnPhoneClose");
    ASSERT_TRUE(AskForReward(game));
    game.Tap("BtnPhoneFail");
    EXPECT_EQ(Rewards(game), 1);

    ASSERT_TRUE(AskForReward(game));
    game.Tap("BtnPhoneAccept");
    EXPECT_EQ(Rewards(game), 2);
    EXPECT_THAT(phone.Values("HubEvent", "ads_status"),
        ElementsAre("show_ad", "show_ad", "show_ad", "revenuepaid", "complete_ad"));

    // An answer that comes twice pays once, and what was paid is saved at once.
    game.Phone().Answer("SdkAdGooglePlayHandler", "OnRewardVideoWatched", "net");
    game.Step();
    game.KillAndRestart();
    EXPECT_EQ(Rewards(game), 2);
}

TEST(Ads, CashForAVideoThatEndsBetweenTwoMapsArrivesOnTheNext)
{
    TestGame game;
    game.SetBalance(AdTicket, 0);
    game.PlayUntil(&SdkAdManager::IsRewardVideoReady);
    ASSERT_TRUE(game.App().AdEventManager().TryCallAdEvent(
        AdEventId::ExtraCash, [&] { game.Account().AddCurrency(Cash, 1'000'000); }));
    Airport::StartTravelTo(2);
    ASSERT_TRUE(game.PlayUntil([] { return SimManager::Instance().TargetLevelId() == 2; }));

    game.Phone().Answer("SdkAdGooglePlayHandler", "OnRewardVideoWatched", "net");
    game.FinishLaunch();

    EXPECT_GE(game.Cash(), 1'000'000);
}

TEST(Ads, WithoutAVideoOnlyNoAdsPays)
{
    TestGame game;
    game.SetBalance(AdTicket, 0);
    game.Phone().HasVideo = false;

    AdEventError error{};
    EXPECT_FALSE(AskForReward(game, &error));
    EXPECT_EQ(error, AdEventError::NoVideoReady);
    EXPECT_EQ(game.Text("HintToast"), "No video is ready. Try again in a moment");

    GameItemUtility::Add(GameItemNoAd(), "", /*isSendMessage=*/true);
    game.SetBalance(AdTicket, 3);
    EXPECT_TRUE(AskForReward(game));
    EXPECT_EQ(Rewards(game), 1);
    EXPECT_EQ(game.Balance(AdTicket), 3);
}

TEST(Ads, TheDevelopmentHandlerPaysForAWatchedVideo)
{
    TestGame game({.BeforeLaunch = [](Host&) { AppConfig::Instance().useDevelopmentHandlers = true; }});
    const PhoneCalls phone(game.Phone());
    game.SetBalance(AdTicket, 0);

    ASSERT_TRUE(game.PlayUntil([&] { return AskForReward(game); }));
    game.Tap("BtnPhoneAccept");

    EXPECT_EQ(Rewards(game), 1);
    EXPECT_EQ(phone.Count("ShowRewardVideo") + phone.Count("HubEvent"), 0);
}

TEST(Analytics, ReportsTheBalanceBeforeAChangeAndBatchesCash)
{
    TestGame game;
    game.StayInBackground(1); // empties the batch
    const PhoneCalls phone(game.Phone());

    GameCurrencyUtility::Add({SliverWrench, 4}, 1.5f, RoundNumbersType::Floor, true, "gift");
    GameCurrencyUtility::Cost({Diamond, 20});
    AnalyticsManager::OnGemConsume("speedup_building", 20);
    for (int cash = 1; cash <= 6; ++cash)
        AnalyticsManager::OnCashGet("airport_trade_rewards", cash);
    game.StayInBackground(1);

    EXPECT_THAT(phone.Values("HubEvent", "wrench_type", "wrenchget"), ElementsAre("mid"));
    EXPECT_THAT(phone.Values("HubUserSet", "last_rare_wrench"), ElementsAre("6"));
    EXPECT_THAT(phone.Values("HubEvent", "last_amount", "gemuse"), ElementsAre("50"));
    EXPECT_THAT(phone.Values("HubEvent", "last_gem", "gemuse"), ElementsAre("30"));
    EXPECT_THAT(phone.Values("HubUserAdd", "total_get_cash"), ElementsAre("15", "6"));
}

TEST(Analytics, AdRevenueAddsUpAcrossRunsAndItsTokenIsSentOnce)
{
    TestGame game({.BeforeLaunch = [](Host&) { AppConfig::Instance().revenueTokens = {{2, "abc123"}}; }});
    const PhoneCalls firstRun(game.Phone());
    for (const int thousandths : {5, -3, 0, 20, 4})
        EarnFromAd(game, thousandths);
    EXPECT_THAT(firstRun.Values("AppAnalyticsEvent", "value", "Total_Ads_Revenue_001"), ElementsAre("0.025"));
    EXPECT_EQ(firstRun.Count("AttributionEvent"), 1);

    game.StayInBackground(1); // writes the preferences
    game.KillAndRestart();
    const PhoneCalls secondRun(game.Phone());
    EarnFromAd(game, 496);

    EXPECT_THAT(secondRun.Values("AppAnalyticsEvent", "value", "Total_Ads_Revenue_001"), ElementsAre("0.5"));
    EXPECT_EQ(secondRun.Count("AttributionEvent"), 0);
    EXPECT_EQ(game.App().AnalyticsRecordManager().TotalAdWatchCount(), 4);
}

TEST(Ads, TheBackKeyRefusesTheVideoAndLeavesThePageBelow)
{
    TestGame game;
    game.SetBalance(AdTicket, 0);
    game.Tap("_btnSetting");
    ASSERT_TRUE(AskForReward(game));

    game.PressBack();

    EXPECT_FALSE(game.IsShown("BtnPhoneAccept") || game.Phone().HasQuestion());
    EXPECT_TRUE(game.IsOpen(UIPageId::SettingPage));
    EXPECT_EQ(Rewards(game), 0);
}

TEST(Ads, TheInterstitialTipStartsItsVideoOnceAndThenLeaves)
{
    TestGame game;
    auto& tip = *game.Make(R"({ "template": "ui/AdsInterVideoTipCanvas" })").Get<AdsInterVideoTipCanvas>();
    int videos = 0;

    tip.Show([&] { ++videos; });
    game.Play(0.9f);
    EXPECT_EQ(videos, 0);
    game.Play(0.5f);
    EXPECT_TRUE(game.IsShown("InterVideoTip"));
    game.Play(0.2f);

    EXPECT_EQ(videos, 1);
    EXPECT_FALSE(game.IsShown("InterVideoTip"));
}
