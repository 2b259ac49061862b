/*
 * Lets an automatic player play ten minutes and holds its progress against the plan, minute by
 * minute. It also checks which features the player has met by then: the early ones must be among
 * them, the next airport must not.
 */
#include "support/Pace.h"
#include "app/autoplay/Playthrough.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

TEST(Pace, TheFirstTenMinutesGoAsPlanned)
{
    TestGame game;
    AppLogic::Playthrough play;

    const auto reached = Pace::Measure(play.Player(), 10, [&](int minute) { play.PlayToMinute(minute); });

    ASSERT_EQ(reached.back().Minute, 10);
    for (size_t i = 0; i < reached.size(); ++i) {
        const Pace::Milestone& planned = Pace::Plan[i];
        SCOPED_TRACE(testing::Message() << "minute " << planned.Minute);
        // Dividing by the plan makes 1 the goal for levels, stars, income and aircraft alike, so
        // one tolerance fits amounts of very different size.
        EXPECT_NEAR(reached[i].LevelsBought / planned.LevelsBought, 1, Pace::Tolerance);
        EXPECT_NEAR(reached[i].Stars / planned.Stars, 1, Pace::Tolerance);
        EXPECT_NEAR(reached[i].IncomePerMinute / planned.IncomePerMinute, 1, Pace::Tolerance);
        EXPECT_NEAR(reached[i].Aircraft / planned.Aircraft, 1, Pace::Tolerance);
    }

    const auto neverMet = play.FeaturesNeverMet();
    for (const char* early : {"quests", "chapters", "boxes", "flight schedule", "aircraft upgrades", "cargo", "orders"})
        EXPECT_THAT(neverMet, testing::Not(testing::Contains(early)));
    EXPECT_THAT(neverMet, testing::Contains("next airport"));
    EXPECT_GT(play.Player().Flights(), 0);
}
