#include "fleet/flights/FlightScheduleManager.h"

#include "support/TestGame.h"

#include <gtest/gtest.h>

using namespace AppLogic;

TEST(Flights, AScheduledAircraftSurvivesAKillFliesAndPaysOnce)
{
    TestGame game({.Save = "ten-minutes"});
    const auto schedule = [&]() -> FlightScheduleManager& { return game.App().FlightScheduleManager(); };
    ASSERT_TRUE(schedule().AssignAircraftToScheduleTable(111, 109, schedule().NextShiftIndex()));
    schedule().ApplyCurrentLevelScheduleToArchive();
    game.KillAndRestart();

    std::vector<AircraftActionEarningEventData> paid;
    const Subscription listening = MessageSystem::Subscribe<AircraftActionEarningEventData>(
        [&](const AircraftActionEarningEventData& flight) { paid.push_back(flight); });
    game.Play(160);

    ASSERT_EQ(paid.size(), 1u);
    EXPECT_GT(paid[0].PassengerNumber, 0);
    EXPECT_EQ(paid[0].FinalCash, paid[0].PassengerNumber * 36 + 200); // 30 a ticket, a fifth more for the specialty
    EXPECT_FALSE(schedule().IsAnyAircraftExist());
}
