#include "Airport.h"
#include "app/utility/FormatUtility.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "platform/ui/pictures/Picture.h"
#include "sim/OfflineEarningsConfig.h"
#include "support/TestHostUi.h"

using namespace Airport;

namespace {

/// Gives the cash that is offered.
int64_t ComeBackAfter(TestGame& game, double seconds)
{
    game.StayInBackground(seconds);
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::OfflineEarningsPage); }, 5));
    return TheSim().GetOfflineEarningsInfo().BaseCashIncome;
}

TEST(OfflinePage, ThePlainClaimComesAfterThreeSecondsAndPaysOnce)
{
    TestGame game;
    const int64_t cash = game.Cash();
    const int64_t offer = ComeBackAfter(game, 3600);
    ASSERT_GT(offer, 0);
    EXPECT_EQ(game.Text("_itemNumText1"), FormatUtility::FormatDiamond(offer));
    EXPECT_THAT(game.Text("_barTimeText"), testing::StartsWith("01:00:0"));
    EXPECT_NEAR(Ui::Find("_timeBarSlider")->Get<UiRect>()->Width(), 845 / 2.0f, 1);

    game.Play(2.5f);
    EXPECT_FALSE(game.IsShown("_exitBtn"));
    game.Tap("_exitBtn");
    Ui::Press("_exitBtn");

    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(game.Cash(), cash + offer);
}

TEST(OfflinePage, OnlyAWatchedVideoDoublesTheCash)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::AdTicket, 0);
    const int64_t cash = game.Cash();
    const int64_t offer = ComeBackAfter(game, 3600);
    EXPECT_EQ(game.Text("_itemNumText2"), FormatUtility::FormatDiamond(2 * offer));
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsShown("_goWatchAd"); }, 3));

    game.Phone().VideoOutcome = PhoneOutcome::Refused;
    game.Tap("_offlineEarningsPageADBtn");
    game.Play(0.5f);
    EXPECT_TRUE(game.IsOpen(UIPageId::OfflineEarningsPage));
    EXPECT_EQ(game.Cash(), cash);

    game.Phone().VideoOutcome = PhoneOutcome::Succeeds;
    game.Tap("_offlineEarningsPageADBtn");
    game.Play(0.5f);
    EXPECT_FALSE(game.IsOpen(UIPageId::OfflineEarningsPage));
    EXPECT_EQ(game.Cash(), cash + 2 * offer);
}

TEST(OfflinePage, PaysWhatItShowsAfterWorkHasEndedAndAfterAnotherAbsence)
{
    TestGame game;
    UnlockFood(game);
    game.Play(8);
    Buy(game, Zone(Food));
    const int64_t first = ComeBackAfter(game, 3600);
    game.Play(6);
    EXPECT_EQ(TheSim().GetOfflineEarningsInfo().BaseCashIncome, first);

    const int64_t second = ComeBackAfter(game, 36);
    EXPECT_NEAR(second, first * 1.01, 2);
    EXPECT_EQ(game.Text("_itemNumText1"), FormatUtility::FormatDiamond(second));
}

TEST(OfflinePage, PaysTheSameBeforeAndAfterDoubleIncomeEnds)
{
    TestGame game;
    game.ReachRating(22);
    game.SetBalance(GameCurrencyType::AdTicket, 2);
    for (int ticket = 0; ticket < 2; ++ticket)
        game.App().DoubleIncomeManager().TryActivate();
    game.Play(6);

    const int64_t offer = ComeBackAfter(game, /*of 900 seconds*/ 885);
    EXPECT_GT(TheSim().DayTotalIncome(), TheSim().DayTotalIncomeWithoutDoubleIncome());
    game.Play(20);

    EXPECT_FALSE(game.App().DoubleIncomeManager().IsActive());
    EXPECT_EQ(TheSim().GetOfflineEarningsInfo().BaseCashIncome, offer);
}

TEST(OfflinePage, CountsARoomThatIsFinishedMeanwhileAtOnce)
{
    TestGame game({.BeforeLaunch = [](Host&) { EditZoneLevels(Food).front().UpgradeTime = 3600; }});
    UnlockFood(game);
    game.Play(8);
    Buy(game, Zone(Food));
    const int64_t atFirst = ComeBackAfter(game, 3595);
    ASSERT_TRUE(game.PlayUntil([] { return Zone(Food).IsOperational(); }, 6));

    const int64_t offer = TheSim().GetOfflineEarningsInfo().BaseCashIncome;
    EXPECT_GT(offer, atFirst);
    game.Play(6);
    EXPECT_EQ(TheSim().GetOfflineEarningsInfo().BaseCashIncome, offer);
}

TEST(OfflinePage, OpensAfterTheMachineHasSlept)
{
    TestGame game;
    game->Clock().MeasureFrame();
    game->Clock().Pass(3600);
    game->StepInRealTime();

    EXPECT_TRUE(game.IsOpen(UIPageId::OfflineEarningsPage));
    EXPECT_NEAR(TheSim().GetOfflineEarningsInfo().OfflineTime, 3600, 2);
}

TEST(OfflinePage, ALongCapShowsAllItsHoursAndTheBackKeyClaimsAtOnce)
{
    TestGame game;
    OfflineEarningsConfig& config = OfflineEarningsConfig::Instance();
    config.OfflineEarningsBaseMaxTime = config.OfflineEarningsMaxTime = 26 * 3600;
    const int64_t cash = game.Cash();
    const int64_t offer = ComeBackAfter(game, 40 * 3600);

    EXPECT_EQ(game.Text("_timeText"), "26:00:00");
    EXPECT_EQ(game.Text("_barTimeText"), "26:00:00");
    game.PressBack();
    EXPECT_EQ(game.Cash(), cash + offer);
}

TEST(StatisticsPage, ShowsTheDayWithTheNarrowestPlaceAndExplainsIt)
{
    TestGame game;
    game.Tap("dataStatisticsSystemBtn");
    const auto fill = [](std::string_view path) { return Ui::Find(path)->Get<Picture>()->FillAmount(); };

    EXPECT_EQ(game.Text("_totalIncomeNumText"), Fill("{0:N0}", TheSim().DayTotalIncome()));
    EXPECT_EQ(game.Text("_stateIncomeNumText"), "1,200");
    EXPECT_EQ(game.Text("_passengerNumText"), "288/day");
    EXPECT_EQ(game.Text("_checkinNumText"), "480/day");
    EXPECT_EQ(fill("CheckInBar/High"), 1);
    EXPECT_EQ(fill("ArrivalsBar/Middle"), 0.6f);
    EXPECT_EQ(fill("ArrivalsBar/Low") + fill("ArrivalsBar/High"), 0);

    for (const auto [button, rows] : {std::pair("_passengerTipsBtn", 4u), std::pair("_IncomeTipsBtn", 1u)}) {
        game.Tap(button);
        EXPECT_EQ(Ui::Find("_transTipsTextGroup")->AllBelow<UiGraphic>(/*activeOnly=*/true).size(), rows);
        game.PressBack();
    }
    game.Tap("DataStatisticsPage/_exitBtn");
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
}

} // namespace
