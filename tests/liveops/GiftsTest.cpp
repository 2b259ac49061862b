#include "fleet/AircraftManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "platform/host/Clock.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "records/GameRecord.h"
#include "sim/Airport.h"
#include "support/PhoneCalls.h"
#include "support/TestHostUi.h"
#include "ui/pieces/TabBar.h"

using namespace Airport;
using enum GameCurrencyType;

namespace {

/// A player at home with this many stars, whose videos and purchases succeed.
struct GiftGame : TestGame {
    explicit GiftGame(int rating, std::function<void(const Tables&)> edit = {})
        : TestGame({.BeforeLaunch =
                        [edit](Host& host) {
                            host.Phone().VideoOutcome = host.Phone().PurchaseOutcome = PhoneOutcome::Succeeds;
                            if (edit)
                                edit(TableManager::Tables());
                        },
              .HasGiftPopUps = true})
    {
        SetBalance(AdTicket, 0);
        ReachRating(rating);
    }

    void TapAndWait(std::string_view path)
    {
        Tap(path);
        Play(1);
    }

    /// Closes whatever has opened by itself.
    void GoHome()
    {
        for (Play(1); !IsIn(AppStateId::Sim_MainPageState); Play(1))
            PressBack();
    }
};

void OpenOnlineTimeEarly(const Tables& tables)
{
    Edit(tables.TbOnlineDurationConfig->OnlineOpen) = 1;
    for (const auto& row : tables.TbOnlineDurationFreeReward.DataList())
        Edit(row.Time) = 5 * row.Id;
    Edit(tables.TbOnlineDurationPurchaseReward.Get(1).Time) = 15;
}

} // namespace

TEST(GiftPages, LeaveTheTopBarToThePlayer)
{
    GiftGame game(40);
    for (const char* button : {"_btnSevenDaySignIn", "_btnOnlineDuration"}) {
        game.GoHome();
        game.TapAndWait(button);
        game.Tap("btnPlayInfo");
        EXPECT_TRUE(game.IsIn(AppStateId::RatingHelpState)) << button;
    }
}

TEST(SevenDays, NineDaysPlayedPayEachRewardOnceWhateverTheGaps)
{
    GiftGame game(24);
    const auto signIn = [&]() -> SevenDaySignInManager& { return game.App().SevenDaySignInManager(); };
    const int64_t diamonds = game.Diamonds();
    game.TapAndWait("MainPage/_btnSevenDaySignIn");
    game.TapAndWait("SevenDaySignInPage/_rewardBtnFree");
    game.TapAndWait("RewardsDialogPage/BtnConfirm");
    game.TapAndWait("SevenDaySignInPage/_rewardBtnFree");
    game.TapAndWait("SevenDaySignInPage/_rewardBtnWatchAd");
    EXPECT_TRUE(game.App().AircraftManager().IsAircraftUnlocked(223));
    EXPECT_EQ(game.Balance(AircraftFragmentRare), 0);
    EXPECT_EQ(game.Balance(Gold), 50);
    EXPECT_FALSE(game.HasRedDot(SevenDaySignInManager::HintId));
    EXPECT_FALSE(signIn().TryClaimReward(1, SignInRewardType::Purchase));
    EXPECT_FALSE(signIn().TryClaimReward(2, SignInRewardType::Free));

    game.TapAndWait("SevenDaySignInPage/_rewardBtnPurchase");
    EXPECT_EQ(game.Text("SevenDaySignInPage/_premiumPanel/_value"), "700");
    game.TapAndWait("SevenDaySignInPage/BtnBuy");
    game.TapAndWait("SevenDaySignInPage/_rewardBtnPurchase");
    EXPECT_EQ(game.Diamonds(), diamonds + 100);

    RestartSoon(game);
    EXPECT_FALSE(signIn().CanClaimReward());
    game.PassDays(5);
    EXPECT_EQ(signIn().CurrentSignInDay(), 2);
    for (int day = 3; day <= 9; ++day) {
        game.PassDays();
        EXPECT_EQ(signIn().TryClaimLoopReward(), day > 7) << day;
        EXPECT_FALSE(signIn().TryClaimLoopReward());
    }
    RestartSoon(game);
    EXPECT_FALSE(signIn().TryClaimLoopReward());
    EXPECT_EQ(game.Diamonds(), diamonds + 100 + 2 * 10);
    EXPECT_TRUE(signIn().TryClaimReward(3, SignInRewardType::Purchase)) << "nothing expires";

    const PhoneCalls phone(game.Phone());
    for (const int day : {3, 5, 7}) // a wrench, widgets, an aircraft
        EXPECT_TRUE(signIn().TryClaimReward(day, SignInRewardType::Free));
    EXPECT_THAT(phone.Values("HubEvent", "res_source"), testing::SizeIs(2)) << "the calendar reports no widgets";
    EXPECT_THAT(phone.Values("HubEvent", "aircraft_id", "aircraftget"), testing::ElementsAre("411"));
}

TEST(SevenDays, AnOldSaveOpensOnDayOneWithOrWithoutAMidnight)
{
    for (const double absence : {0, 3 * 86400}) {
        TestGame game({.BeforeLaunch = [=](Host& host) { host.Clock().Pass(absence); },
            .Save = "first-map-finished",
            .HasGiftPopUps = true});
        EXPECT_EQ(game.App().SevenDaySignInManager().CurrentSignInDay(), 1);
    }
}

TEST(SevenDays, TheCalendarGreetsAPlayerWhoHasSomethingToCollect)
{
    GiftGame game(24);
    RestartSoon(game);
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::SevenDaySignInPage); }, 3));
    game.GoHome();
    game.Play(2);
    EXPECT_FALSE(game.IsOpen(UIPageId::SevenDaySignInPage));
}

TEST(ThreeDays, ThePackPaysOnThreeDaysPlayedAndThenGoes)
{
    GiftGame game(60);
    game.PassDays();
    game.GoHome();
    const int64_t diamonds = game.Diamonds();
    game.TapAndWait("MainPage/_btnNoviceThreeDaySignIn");
    EXPECT_FALSE(game.App().NoviceThreeDaySignInManager().TryClaimFirstCanClaimReward());
    game.TapAndWait("NoviceThreeDaySignInPage/_btnPurchase");
    game.TapAndWait("NoviceThreeDaySignInPage/_btnClaim");
    EXPECT_TRUE(game.IsShown("NoviceThreeDaySignInPage/_objClaimCD"));

    RestartSoon(game);
    EXPECT_FALSE(game.App().NoviceThreeDaySignInManager().HasCanClaimReward());
    for (const int gap : {4, 1}) {
        game.GoHome();
        game.PassDays(gap);
        game.GoHome();
        game.TapAndWait("MainPage/_btnNoviceThreeDaySignIn");
        game.TapAndWait("NoviceThreeDaySignInPage/_btnClaim");
    }
    EXPECT_EQ(game.Diamonds(), diamonds + 600);
    EXPECT_EQ(game.Balance(GoldenWrench), 3);
    EXPECT_FALSE(game.IsOpen(UIPageId::NoviceThreeDaySignInPage));
    EXPECT_FALSE(game.IsShown("MainPage/_btnNoviceThreeDaySignIn"));
}

TEST(ThreeDays, TheButtonGoesWithAnOfferThatExpires)
{
    GiftGame game(60);
    ASSERT_TRUE(game.IsShown("MainPage/_btnNoviceThreeDaySignIn"));
    game.PassDays(4);
    game.GoHome();
    EXPECT_FALSE(game.IsShown("MainPage/_btnNoviceThreeDaySignIn"));
}

TEST(ThreeDays, ThePageOfAnExpiredOfferLeadsHomeWhetherOpenOrCovered)
{
    for (const bool isCovered : {false, true}) {
        GiftGame game(60, [](const Tables& tables) {
            Edit(*tables.TbNoviceThreeDaySignInConfig->PremiumGoodsID_Ref).UnlockDuration = 1;
            Edit(tables.TbSevenDaySignInConfig->SignInUnlockLevel) = Edit(tables.TbOnlineDurationConfig->OnlineOpen) =
                999;
        });
        game.GoHome();
        game.TapAndWait("MainPage/_btnNoviceThreeDaySignIn");
        ASSERT_TRUE(game.IsOpen(UIPageId::NoviceThreeDaySignInPage));
        if (isCovered)
            AppStateMachine::Instance().GoTo(AppStateId::SettingPageState, /*pushToStack=*/true);
        game.Play(60);
        if (isCovered)
            game.PressBack();
        game.Play(1);
        EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState)) << isCovered;
        EXPECT_FALSE(game.IsShown("MainPage/_btnNoviceThreeDaySignIn")) << isCovered;
    }
}

TEST(OnlineTime, MinutesOpenRewardsAndAVideoThatOutlastsMidnightStillPays)
{
    GiftGame game(1, OpenOnlineTimeEarly);
    const auto online = [&]() -> OnlineDurationManager& { return game.App().OnlineDurationManager(); };
    EXPECT_FALSE(online().TryClaimReward(OnlineRewardType::Free, 1));
    game.Play(11);
    EXPECT_TRUE(game.HasRedDot(OnlineDurationManager::HintId));
    game.TapAndWait("MainPage/_btnOnlineDuration");
    game.TapAndWait("OnlineDurationPage/BtnCollect");
    EXPECT_FALSE(online().TryClaimReward(OnlineRewardType::WatchAd, 1));
    game.TapAndWait("OnlineDurationPage/BtnCollect");

    RestartSoon(game);
    EXPECT_FALSE(online().TryClaimReward(OnlineRewardType::Free, 1));
    EXPECT_EQ(game.Balance(Gold), 30);

    game.Phone().VideoOutcome = PhoneOutcome::Asks;
    game.Phone().OnQuestion = {};
    game.TapAndWait("MainPage/_btnOnlineDuration");
    game.TapAndWait("OnlineDurationPage/_btnAdReward");
    online().ResetOnDayPass();
    game.Phone().Decide(PhoneOutcome::Succeeds);
    game.Play(11);
    EXPECT_EQ(game.Balance(Widget), 10);
    for (const int id : {1, 2})
        EXPECT_TRUE(online().TryClaimReward(OnlineRewardType::Free, id));
    EXPECT_EQ(online().GetRewardState(OnlineRewardType::WatchAd, 1), OnlineRewardState::UnClaimed);
}

TEST(OnlineTime, AVideoPaysOnceADayAndOnlyMidnightTakesTheSecondsAway)
{
    GiftGame game(1, OpenOnlineTimeEarly);
    const auto online = [&]() -> OnlineDurationManager& { return game.App().OnlineDurationManager(); };
    for (int second = 0; second < 30; ++second)
        online().Tick(1);
    RestartSoon(game);
    EXPECT_GE(online().AccumulatedOnlineDuration(), 29);

    game.SetBalance(AdTicket, 2);
    for (const int id : {1, 2})
        online().TryClaimReward(OnlineRewardType::Free, id);
    EXPECT_TRUE(online().TryClaimReward(OnlineRewardType::WatchAd, 1));
    RestartSoon(game);
    EXPECT_FALSE(online().TryClaimReward(OnlineRewardType::WatchAd, 1));
    EXPECT_EQ(std::pair(game.Balance(Widget), game.Balance(AdTicket)), std::pair(10L, 1L));

    online().ResetOnDayPass();
    EXPECT_EQ(online().GetRewardState(OnlineRewardType::Free, 1), OnlineRewardState::Lock);
}

TEST(OnlineTime, AListThatDoesNotFitBeginsAtTheFirstOpenReward)
{
    GiftGame game(1, OpenOnlineTimeEarly);
    game.TapAndWait("MainPage/_btnOnlineDuration");
    auto& list = *Ui::Find("_freeRewards")->Get<VirtualGrid>();
    list.OwnRect().SetHeight(300);
    game.Play(10);
    game.TapAndWait("OnlineDurationPage/BtnCollect");
    game.GoHome();

    game.TapAndWait("MainPage/_btnOnlineDuration");
    EXPECT_EQ(list.IndexAtPosition(), 1);
}

TEST(OnlineTime, WhatOpenedInTheSavedSecondIsAnnouncedOnceAfterARestart)
{
    GiftGame game(1, OpenOnlineTimeEarly);
    OnlineDurationManager& online = game.App().OnlineDurationManager();
    const Heard<OnlineDurationUnlockRewardEvent> news;
    GameRecord record{.OnlineDurationRecord = {.AccumulatedOnlineDuration = 10}};
    online.Load(record);

    online.Tick(1);
    online.Tick(1);
    EXPECT_EQ(news.size(), 1);
}

TEST(OnlineTime, ThePackIsSoldOnceItsTimeHasCome)
{
    GiftGame game(1, OpenOnlineTimeEarly);
    const int64_t diamonds = game.Diamonds();
    game.TapAndWait("MainPage/_btnOnlineDuration");
    game.TapAndWait("OnlineDurationPage/_btnPurchase");
    EXPECT_FALSE(game.IsShown("OnlineDurationPage/BtnBuy"));
    game.Play(15);
    game.TapAndWait("OnlineDurationPage/BtnBuy");
    EXPECT_EQ(game.Diamonds(), diamonds + 100);
    EXPECT_FALSE(game.App().OnlineDurationManager().TryClaimReward(OnlineRewardType::Purchase, 1));
}

TEST(GrowthFund, TargetsPayOnceOnEachMapAndABoughtGradeHoldsOnAll)
{
    GiftGame game(45); // past the unlock in one jump
    const int64_t diamonds = game.Diamonds();
    const auto fund = [&]() -> GrowthFundManager& { return game.App().GrowthFundManager(); };
    const auto row = [&](int index) { return fund().Funds()[0].GetAllTargetGroupModel()[index]; };

    game.TapAndWait("MainPage/btnGrowthFund");
    const auto& rows = Ui::Find("GrowthFundPage/Rows")->Get<VirtualGrid>()->VisibleCells();
    EXPECT_TRUE(Ui::Press(*rows.at(0)->Object().FirstBelowNamed("cellFree")));
    EXPECT_FALSE(fund().TryClaimTargetReward(*row(0).IAPTargetModel));
    EXPECT_FALSE(fund().TryClaimTargetReward(*row(4).FreeTargetModel));
    game.TapAndWait("GrowthFundPage/BtnPurchase");
    EXPECT_TRUE(fund().TryClaimTargetReward(*row(0).IAPTargetModel));

    game.Phone().VideoOutcome = PhoneOutcome::Refused;
    fund().TryClaimTargetReward(*row(3).FreeTargetModel);
    game.Play(1);
    EXPECT_EQ(game.Diamonds(), diamonds + 45);

    RestartSoon(game);
    game.GoHome();
    EXPECT_FALSE(fund().TryClaimTargetReward(*row(0).FreeTargetModel));
    EXPECT_TRUE(fund().TryClaimTargetReward(*row(3).FreeTargetModel));
    game.Play(1);
    game.SwitchMap(2);
    EXPECT_TRUE(fund().TryClaimTargetReward(*row(0).IAPTargetModel));
    EXPECT_TRUE(fund().TryClaimTargetReward(*row(3).FreeTargetModel));
    game.Play(1);
    EXPECT_EQ(game.Diamonds(), diamonds + 45 + 10 + 40 + 10);
}

TEST(GrowthFund, OpensOnTheNewestFundWithSomethingToCollect)
{
    GiftGame game(100);
    game.GoHome();
    for (const int fund : {1, 0}) {
        game.TapAndWait("MainPage/btnGrowthFund");
        EXPECT_EQ(Ui::Find("GrowthFundPage/SeasonTabs")->Get<TabBar>()->ChosenIndex(), fund);
        const auto& rows = Ui::Find("GrowthFundPage/Rows")->Get<VirtualGrid>()->VisibleCells();
        Ui::Press(*rows.at(0)->Object().FirstBelowNamed("cellFree")); // all that the newer fund pays yet
        game.TapAndWait("GrowthFundPage/BtnClose");
    }
}
