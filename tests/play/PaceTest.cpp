#include "support/Pace.h"
#include "app/autoplay/Playthrough.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

TEST(Pace, TheFirstTenMinutesGoAsPlanned)
{
    TestGame game;
    AppLogic::Playthrough play;

    const auto reached = Pace::Measure(play.Player(), 10, [&](int minute) { play.PlayToMinute(minute); });

    ASSERT_EQ(reached.back().Minute, 10);
    for (size_t i = 0; i < reached.size(); ++i) {
        const Pace::Milestone& planned = Pace::Plan[i];
        SCOPED_TRACE(testing::Message() << "minute " << planned.Minute);
        EXPECT_NEAR(reached[i].LevelsBought / planned.LevelsBought, 1, Pace::Tolerance);
        EXPECT_NEAR(reached[i].Stars / planned.Stars, 1, Pace::Tolerance);
        EXPECT_NEAR(reached[i].IncomePerMinute / planned.IncomePerMinute, 1, Pace::Tolerance);
    }
}
