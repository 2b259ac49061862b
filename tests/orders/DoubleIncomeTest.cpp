#include "app/sdk/SdkAdManager.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/ui/pictures/Picture.h"
#include "records/GameRecord.h"
#include "sim/Airport.h"
#include "sim/OfflineEarningsConfig.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

class DoubleIncome : public testing::Test {
protected:
    DoubleIncomeManager& Boost() { return Game.App().DoubleIncomeManager(); }
    static int Fee()
    {
        return Airport::TheSim().EvaluateTradeIncome(*Airport::FacilityOf(Airport::Desk1).Controller());
    }

    void ActivateWithTickets(int times)
    {
        Game.ReachRating(22);
        Game.SetBalance(GameCurrencyType::AdTicket, times);
        while (times-- > 0)
            Boost().TryActivate();
    }

    TestGame Game;
};

} // namespace

TEST_F(DoubleIncome, AVideoDoublesFeesAndTipsForAWhile)
{
    Game.ReachRating(21);
    EXPECT_FALSE(Game.IsShown("_btnDoubleIncomePage"));
    Game.ReachRating(22);
    Game.SetBalance(GameCurrencyType::AdTicket, 0);
    Game.Play(1.1f);
    EXPECT_TRUE(Game.IsShown("DoubleIncomeHand/imgHand"));
    const int fee = Fee(), tips = Airport::TheSim().EvaluateTipIncome();
    const Airport::Heard<DoubleIncomeActiveStateChangeEvent> changes;

    Game.Tap("_btnDoubleIncomePage");
    Game.Tap("_btnVideo");
    EXPECT_FALSE(Boost().IsActive());
    Game.Tap("BtnPhoneAccept");
    Game.Step(2);
    EXPECT_EQ(Game.Text("DoubleIncomePage/_timeLeft"), "5m");
    EXPECT_EQ(Fee(), 2 * fee);
    EXPECT_EQ(Airport::TheSim().EvaluateTipIncome(), 2 * tips);
    Game.PressBack();
    Game.Play(1.1f);
    EXPECT_TRUE(Game.IsShown("_objDoubleTip") && !Game.IsShown("DoubleIncomeHand/imgHand"));
    Game.Tap("_btnSetting");
    Game.PressBack();

    AppTimeUtil::SetTimeStartUp(Boost().BuffEndTime());
    Game.Play(1);
    EXPECT_EQ(Fee(), fee);
    EXPECT_EQ(Boost().ProcessPointCount(), 1);
    ASSERT_EQ(changes.size(), 2);
    EXPECT_TRUE(changes[0].IsNormalToActive && !changes[1].IsActive);
    const auto handAlpha = [] { return Ui::Find("DoubleIncomeHand/imgHand")->Get<Picture>()->Tint().A; };
    EXPECT_TRUE(Game.PlayUntil([&] { return handAlpha() < 0.1f; }, 10));
    EXPECT_TRUE(Game.PlayUntil([&] { return handAlpha() > 0.9f; }, 10)) << "it points no more";
}

TEST_F(DoubleIncome, AllPointsTripleUntilTheTimeIsUp)
{
    ActivateWithTickets(4);
    EXPECT_EQ(Boost().BuffFactor(), 2);
    ActivateWithTickets(2);
    EXPECT_EQ(Boost().BuffActiveTime(), 300 + 600 + 900 + 3 * 1200);
    Airport::RestartSoon(Game, 10);
    EXPECT_EQ(Boost().BuffFactor(), 3);

    AppTimeUtil::SetTimeStartUp(Boost().BuffEndTime() + 50);
    ActivateWithTickets(1); // before the tick has seen the end
    EXPECT_EQ(Boost().ProcessPointCount(), 1);
    EXPECT_EQ(Boost().BuffActiveTime(), 1200);

    ActivateWithTickets(4);
    Airport::RestartSoon(Game, 4 * 3600);
    EXPECT_EQ(Boost().ProcessPointCount(), 0);
}

TEST_F(DoubleIncome, TakesNoMoreWhileFourHoursAreLeftButAWatchedVideoCounts)
{
    const Airport::Heard<DoubleIncomeActiveStateChangeEvent> changes;
    ActivateWithTickets(13);
    Game.PlayUntil(&SdkAdManager::IsRewardVideoReady);
    Game.Tap("_btnDoubleIncomePage");
    Game.Tap("_btnVideo");
    AppTimeUtil::SetTimeStartUp(AppTimeUtil::GetNow() - 3600); // as if time had been added meanwhile
    Game.Tap("BtnPhoneAccept");
    Game.Step(2);
    EXPECT_NEAR(Boost().BuffActiveTime(), 3600 + 300 + 600 + 900 + 11 * 1200, 5);
    EXPECT_EQ(std::pair(changes.back().ActivationCount, changes.back().AdsActivationCount), std::pair(14, 1));

    EXPECT_TRUE(Game.IsShown("DoubleIncomePage/_full") && !Game.IsShown("DoubleIncomePage/_btnVideo"));
    ActivateWithTickets(1);
    EXPECT_EQ(changes.back().ActivationCount, 14);
    EXPECT_EQ(Game.Balance(GameCurrencyType::AdTicket), 1);

    AppTimeUtil::SetTimeStartUp(Boost().BuffEndTime() - 4 * 3600 + 1);
    Game.Step();
    Game.Tap("_btnVideo");
    EXPECT_EQ(changes.back().ActivationCount, 15);
}

TEST_F(DoubleIncome, WhatWasLeftOfItCountsTwiceInTheTimeAway)
{
    const auto paidSecondsAfterAnHour = [&] {
        Airport::RestartSoon(Game, 3600);
        const SimManager& sim = Airport::TheSim();
        return static_cast<double>(sim.GetOfflineEarningsInfo().BaseCashIncome)
            / static_cast<double>(sim.DayTotalIncome()) * sim.GetSimTimeOneDayRealTime()
            / OfflineEarningsConfig::Instance().Offline_B1;
    };
    ActivateWithTickets(4);
    EXPECT_NEAR(paidSecondsAfterAnHour(), 3600 + 3000, 700); // chance adds or takes a tenth
}

TEST_F(DoubleIncome, TheEarlierRecordIsReadOnlyWithoutTheLater)
{
    GameRecord record;
    record.DoubleIncomeRecordObsolete = {.BuffEndTime = AppTimeUtil::GetNow() + 80, .ActivationCount = 2};
    Boost().Load(record);
    EXPECT_EQ(Boost().BuffActiveTime(), 80);
    EXPECT_EQ(Boost().NextDuration(), 900);

    record.DoubleIncomeRecord = {.Version = DoubleIncomeRecordVersion::Init, .ActivationCount = -3};
    Boost().Load(record);
    EXPECT_FALSE(Boost().IsActive());
    EXPECT_EQ(Boost().NextDuration(), 300);
}
