#include "config/rows/Maps.h"
#include "framework/messages/MessageSystem.h"
#include "sim/SimAlarms.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimFormulas.h"
#include "sim/zones/DevZoneRatingModel.h"

#include <gtest/gtest.h>

using namespace AppLogic;
using namespace AppLogic::SimFormulas;

TEST(SimFormulas, APassengerPaysTheRoundedAmountAndThenTheBoosts)
{
    const struct {
        int Amount;
        float Multiple;
        IncomeBoosts Boosts;
        int Paid;
    } cases[] = {
        {5, 1.5f, {}, 8},
        {3, 1.5f, {}, 4}, // halves go to the even amount
        {1, 0.4f, {}, 0},
        {15, 1, {0.1f}, 16},
        {15, 1, {0.1f, 2}, 32}, // rounded down between the boosts
        {15, 1, {0.1f, 3}, 48},
        {2'000'000'000, 1, {0, 2}, INT32_MAX},
    };
    for (const auto& each : cases)
        EXPECT_EQ(BoostedPayment(WithCashMultiple(each.Amount, each.Multiple), each.Boosts), each.Paid);
}

TEST(SimFormulas, DayFiguresKeep64Bits)
{
    EXPECT_EQ(CustomerEfficiency(6, 60), 10);
    EXPECT_EQ(DayTrade(2.5f, 3), 180);
    EXPECT_EQ(DayTrade(0.1f, 1), 2);

    const DayIncome boosted = BoostedDayIncome(1000, {0.1f, 2});
    EXPECT_EQ(boosted.Total, 2200);
    EXPECT_EQ(boosted.WithoutDoubleIncome, 1100);
    EXPECT_EQ(BoostedDayIncome(4'000'000'000, {0.5f, 2}).Total, 12'000'000'000);
    EXPECT_EQ(BoostedDayIncome(4'000'000'001, {}).Total, 4'000'000'001);
}

TEST(SimFormulas, RewardsGrowWithTheDayIncome)
{
    EXPECT_EQ(DynamicCash(144'000, 60, 10), 60'000);

    const ExCashData tiers{.DatasInSimLevel = {{0, 0.5f, 0.2f}, {10'000, 0.4f, 0.1f}}};
    EXPECT_EQ(ExtraCash(20'000, tiers), 21'537);
    EXPECT_EQ(ExtraCash(5'000, tiers), 13'732);
    EXPECT_EQ(ExtraCash(0, tiers), 0);
    EXPECT_EQ(ExtraCash(1'000'000'000'000, tiers), INT32_MAX);
}

TEST(SimFormulas, TimeAwayCountsTwiceWhileDoubleIncomeRan)
{
    for (const auto [doubleIncomeLeft, cash] : {std::pair(-50.0, 120'000), {1000, 161'666}, {9000, 240'000}})
        EXPECT_EQ(OfflineCash(100'000, 60, {2880, doubleIncomeLeft, 0.5f, 1.2f}), cash);

    EXPECT_EQ(OfflineOrderResources(6, 24, 10, 1, 20), 2);
    EXPECT_EQ(OfflineOrderResources(6, 24, 10, 5, 20), 5);
    EXPECT_EQ(OfflineOrderResources(24, 24, 30, 1, 20), 20);
}

TEST(SimFormulas, ShorteningAnUpgradeGoesByTheMinutesLeft)
{
    const DevZoneUpgradeAccelerateRangeData ranges[] = {{{0, 2}, 1}, {{2, 10}, 3}};
    for (const auto [remaining, takenOff] : {std::pair(119.0f, 60), {120, 180}, {1800, 180}})
        EXPECT_EQ(AccelerateSeconds(remaining, ranges), takenOff);

    EXPECT_EQ(CompleteAtOnceCost(61, 5), 10);
    EXPECT_EQ(CompleteAtOnceCost(10, 5), 5);
    EXPECT_EQ(CompleteAtOnceCost(60, 0.1f), 1);
}

TEST(ZoneRating, ChangesOnlyWithANewStar)
{
    const int targets[] = {10, 30, 60};
    DevZoneRatingModel zone(targets, 0, 100);
    const struct {
        int Delta;
        bool Changes;
        int Rating;
        float Ratio;
    } steps[] = {{9, false, 0, 0.9f}, {1, true, 1, 0}, {10, false, 1, 0.5f}, {45, true, 3, 1}, {5, false, 3, 1}};

    for (const auto& step : steps) {
        EXPECT_EQ(zone.UpdateScore(step.Delta), step.Changes);
        EXPECT_EQ(zone.CurrentRating(), step.Rating);
        EXPECT_FLOAT_EQ(zone.Ratio(), step.Ratio);
    }
    EXPECT_EQ(DevZoneRatingModel({}, 50, 100).CurrentRating(), 0);
}

TEST(SimAlarms, NothingIsMissedOrRepeatedHoweverLongTheFrame)
{
    std::string heard;
    const Subscription messages[] = {
        MessageSystem::Subscribe<SimTimeMinuteEvent>([&] { heard += "minute "; }),
        MessageSystem::Subscribe<SimTimeHourEvent>([&] { heard += "hour "; }),
        MessageSystem::Subscribe<SimTimeDayEvent>([&] { heard += "day "; }),
    };
    SimAlarms alarms;
    for (const auto [hour, minute] : {std::pair(0, 1), {0, 0}, {1, 0}, {24, 0}, {0, 60}})
        alarms.Add(hour, minute, [&heard, hour, minute] { heard += std::to_string(hour * 100 + minute) + " "; });

    const struct {
        double From, To;
        const char* Heard;
    } frames[] = {
        {10, 59.9, ""},
        {10, 100, "minute 1 "},
        {40, 130, "minute 1 "},
        {60, 130, "minute "},
        {3599.9, 3600.2, "minute hour 100 "},
        {86390, 86470, "minute hour 0 day 1 "},
        {30, 3 * 86400, "minute hour 0 100 day 1 "},
    };
    for (const auto& frame : frames) {
        heard.clear();
        alarms.Pass(frame.From, frame.To);
        EXPECT_EQ(heard, frame.Heard) << frame.From << " to " << frame.To;
    }
}
