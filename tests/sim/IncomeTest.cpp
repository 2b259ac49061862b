/*
 * Plays whole games and checks what the airport earns: trades and hourly tips as they are paid,
 * the estimates for a day, and the offer made after an absence. Where a test needs other rules it
 * edits the configuration or the tables, then buys, plays or restarts and reads the amounts from
 * TheSim() or the cash balance. The first day's constants serve both the estimate and the offline
 * tests. The figures rest on a simulated hour lasting one minute of play, so a change of pace or
 * of the starting tables moves them.
 */
#include "framework/time/AppTimeUtil.h"
#include "platform/core/Text.h"
#include "sim/Airport.h"
#include "sim/OfflineEarningsConfig.h"
#include "support/TestGameTables.h"

using namespace Airport;

namespace {

// Two desks serve 10 an hour for 16, the gate 17.1 for 8; tips are 50 an hour
constexpr int64_t FirstDayTrade = 2 * 3840 + 3291, FirstDayTips = 1200;

void WithoutChance(Host&)
{
    // Offline_C1 scales the offer; with both numbers at 1 it leaves the amount as it is.
    OfflineEarningsConfig::Instance().Offline_C1 = {1, 1};
}

} // namespace

TEST(Income, EveryPassengerAndEveryHourPays)
{
    TestGame game;
    Heard<TradeSettlementEvent> trades;
    std::vector<std::string> tips;
    const Subscription ear = MessageSystem::Subscribe<TipSettlementEvent>([&](const TipSettlementEvent& tip) {
        tips.push_back(Fill("{0} at {1}:{2}", tip.SettlementAmount, TheSim().SimTimeHour(), TheSim().SimTimeMinute()));
    });

    // Two minutes of play run from 8:00 to 10:00, so two hourly tips fall due.
    game.Play(120);

    EXPECT_THAT(tips, testing::ElementsAre("50 at 8:30", "50 at 9:30"));
    int64_t traded = 0;
    for (const TradeSettlementEvent& trade : trades) {
        EXPECT_EQ(trade.SettlementAmount, trade.Target->ZoneModel().Id() == CheckIn ? 16 : 8);
        traded += trade.SettlementAmount;
    }
    EXPECT_GT(trades.size(), 20u);
    // 300 is the opening balance and 100 the two tips, so cash from any other source would show up
    // here.
    EXPECT_EQ(game.Cash(), 300 + traded + 100);
}

TEST(Income, SatisfactionScalesTradeAndTipsAlsoAfterARestart)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        SimConfig::Instance().SatisfactionUnlockLevel = 1;
        for (DevZoneLevelInfo& level : EditZoneLevels(CheckIn)) {
            // The airport opens with two desks, so a condition that asks for three counters fails
            // until Desk3 is bought.
            level.PassingConditions = {{FacilityType::CheckInCounter, 3, 1}};
            level.SatisfactoryConditions = {{FacilityType::CheckInCounter, 3, 2}};
        }
    }});
    const auto expectPayments = [](int trade, int tips) {
        EXPECT_EQ(TheSim().EvaluateTradeIncome(*FacilityOf(Desk1).Controller()), trade);
        // The conditions are edited for check-in alone, so the other 40 tips an hour stay put
        // while its own 10 are scaled.
        EXPECT_EQ(TheSim().EvaluateTipIncome(), 40 + tips);
    };
    expectPayments(16, 10); // no star yet
    game.ReachRating(1);
    // Three quarters of 16 is 12, and of 10 is 7.5, paid as 8.
    expectPayments(12, 8);
    RestartSoon(game);
    expectPayments(12, 8);

    Buy(game, Zone(CheckIn));
    expectPayments(14, 10); // three quarters of 18 and 13
    Buy(game, FacilityOf(Desk3));
    expectPayments(23, 13);
    for (const int desk : {Desk1, Desk2, Desk3})
        Buy(game, FacilityOf(desk));
    expectPayments(32, 16); // five quarters of 26 and 13

    RestartSoon(game);
    expectPayments(32, 16);
    EXPECT_EQ(TheSim().DayTipIncome(), (40 + 13) * 24) << "the day's estimate leaves the multiple out";
}

TEST(Income, ATradeBelowOnePaysAndSendsNothing)
{
    TestGame game({.BeforeLaunch = [](Host&) {
        SimConfig::Instance().SatisfactionUnlockLevel = 0;
        SimConfig::Instance().CashMultiple_Passed = 0.01f;
    }});
    Heard<TradeSettlementEvent> trades;

    // A hundredth of 16 is 0.16, which leaves no whole unit to pay, so the result is nullopt and
    // not an amount of 0.
    EXPECT_EQ(TheSim().OnTradeSettlement(*FacilityOf(Desk1).Controller()), std::nullopt);
    EXPECT_TRUE(trades.empty());
}

TEST(Income, HiredManagersRaiseItAndTheOfflineCap)
{
    TestGame game(WithRows<EmployeeBuffInfo>("TbEmployeeBuff",
        {{.Id = 1, .BuffType = EmployeeBuffType::SimRevenue, .BuffValue = 10},
            {.Id = 2, .BuffType = EmployeeBuffType::OfflineMaxTime, .BuffValue = 2}}));
    game.Account().AddEmployeeBuff(1);
    game.Account().AddEmployeeBuff(2);
    TheSim().UpdateIncomeData();

    // Ten percent more on 16 is 17.6, paid as 17; the tips go from 50 to exactly 55, which is 1320
    // a day.
    EXPECT_EQ(TheSim().EvaluateTradeIncome(*FacilityOf(Desk1).Controller()), 17);
    EXPECT_EQ(TheSim().EvaluateTipIncome(), 55);
    EXPECT_EQ(TheSim().DayTipIncome(), 1320);
    // The second buff adds two hours to the usual two. OfflineEarningsMaxTime is a ceiling over
    // that sum, so lowering it to three hours cuts the result.
    EXPECT_EQ(TheSim().GetMaxOfflineTime(), 4 * 3600);
    OfflineEarningsConfig::Instance().OfflineEarningsMaxTime = 3 * 3600;
    EXPECT_EQ(TheSim().GetMaxOfflineTime(), 3 * 3600);
}

TEST(Income, TheDayEstimateFollowsUpgradesButNotTheTimeScale)
{
    TestGame game;
    EXPECT_EQ(TheSim().DayTradeIncome(), FirstDayTrade);
    EXPECT_EQ(TheSim().DayTipIncome(), FirstDayTips);
    EXPECT_EQ(TheSim().GetPassengerAmount(), 12 * 24);
    // The gate's 17.1 an hour is cut to 17 before it is multiplied, giving 408 a day and not 410.
    EXPECT_EQ(TheSim().GetSecurityAmount(), 17 * 24);

    Buy(game, Zone(WaitingHall));
    game.Play(5.1f);
    EXPECT_EQ(TheSim().DayTipIncome(), FirstDayTips + 6 * 24);

    TheSim().TargetLevelRecordState().OfflineTime = 3600;
    const int64_t offer = TheSim().GetOfflineEarningsInfo().BaseCashIncome;
    AppTimeUtil::PauseGame(PauseGameCause::Tutorial);
    EXPECT_EQ(TheSim().GetOfflineEarningsInfo().BaseCashIncome, offer);
    // At a minute for each simulated hour, 24 minutes of real time earn one day's income.
    EXPECT_EQ(TheSim().EvaluateDynamicCashByRealTime(24), TheSim().DayTotalIncome());
}

TEST(OfflineEarnings, AreCappedAndPaidOnce)
{
    TestGame game({.BeforeLaunch = WithoutChance});
    Buy(game, Zone(PowerYard)); // saves
    RestartSoon(game, /*secondsLater=*/10 * 3600);
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsIn(AppStateId::OfflineEarningsState); }, 5));

    // Two hours are five simulated days, of which a fifth is paid
    const OfflineEarningsInfo offer = TheSim().GetOfflineEarningsInfo();
    // The whole absence is still reported, while only 7200 seconds of it count. A fifth of five
    // days is one day's income: 10971 + 1200 = 12171.
    EXPECT_NEAR(offer.RealOfflineTime, 36'000, 10);
    EXPECT_EQ(offer.OfflineTime, 7200);
    EXPECT_NEAR(offer.BaseCashIncome, FirstDayTrade + FirstDayTips, 1);

    game.StayInBackground(600); // queues no second offer
    const int64_t before = game.Cash();
    TheSim().SettlementOfflineEarnings(2, game.App().Object());
    EXPECT_EQ(game.Cash(), before + 2 * offer.BaseCashIncome);
    game.Play(2);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));

    RestartSoon(game);
    game.Play(2);
    EXPECT_FALSE(game.IsIn(AppStateId::OfflineEarningsState));
    EXPECT_GE(game.Cash(), before + 2 * offer.BaseCashIncome);
}

TEST(OfflineEarnings, AClockSetBackAddsNothingAndChanceScalesTheOffer)
{
    TestGame game({.BeforeLaunch = [](Host&) { OfflineEarningsConfig::Instance().Offline_C1 = {0.5f, 0.5f}; }});
    TheSim().TargetLevelRecordState().OfflineTime = 7200;
    Buy(game, Zone(PowerYard)); // saves
    RestartSoon(game, /*secondsLater=*/-3600);

    // By the clock the restart comes an hour before the save. That negative gap is ignored, and
    // the 7200 seconds already on record remain.
    EXPECT_EQ(TheSim().GetOfflineEarningsInfo().RealOfflineTime, 7200);
    EXPECT_NEAR(TheSim().GetOfflineEarningsInfo().BaseCashIncome, TheSim().DayTotalIncome() / 2, 1);
}

TEST(OfflineEarnings, NeitherTimeOnAnotherMapNorItsOfferCounts)
{
    TestGame game;
    StartTravelTo(2);
    game.Step();
    game.StayInBackground(3600); // while the clouds close
    game.FinishLaunch();
    EXPECT_FALSE(game.IsIn(AppStateId::OfflineEarningsState));

    game->Clock().Pass(6000);
    game.SwitchMap(1);
    RestartSoon(game, /*secondsLater=*/5);
    // The hour away began while map 1 was still being left, so it counts there; the 6000 seconds
    // spent on map 2 do not.
    EXPECT_NEAR(TheSim().GetOfflineEarningsInfo().RealOfflineTime, 3600, 20);
}

TEST(OfflineEarnings, ShortAbsencesDoNotAddUpAndAnEmptyOfferIsUsedUp)
{
    TestGame game({.BeforeLaunch = [](Host&) { OfflineEarningsConfig::Instance().Offline_B1 = 0; }});
    // Three times 200 seconds make 600, more than the single 400 that brings up the offer below,
    // so each absence is judged by itself.
    for (int i = 0; i < 3; ++i)
        game.StayInBackground(200);
    game.Play(1);
    EXPECT_FALSE(game.IsIn(AppStateId::OfflineEarningsState));

    game.StayInBackground(400);
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsIn(AppStateId::OfflineEarningsState); }, 5));
    TheSim().SettlementOfflineEarnings(1, game.App().Object());
    game.StayInBackground(10);
    game.Play(1);
    EXPECT_FALSE(game.IsIn(AppStateId::OfflineEarningsState));
}
