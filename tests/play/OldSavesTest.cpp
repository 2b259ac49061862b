#include "sim/Airport.h"

using namespace Airport;

TEST(OldSaves, OfTheFirstAirportKeepWhatTheyHadAndPlay)
{
    struct Case {
        const char* Save;
        int Rating, PowerYardLevel;
        int64_t Cash;
    };
    for (const Case& old : {Case{"ten-minutes", 10, 4, 1}, Case{"first-map-finished", 62, 10, 8'800'000}}) {
        SCOPED_TRACE(old.Save);
        TestGame game({.Save = old.Save});

        EXPECT_EQ(game.Account().GlobalRating(), old.Rating);
        EXPECT_EQ(Zone(PowerYard).Level(), old.PowerYardLevel);
        EXPECT_GE(game.Cash(), old.Cash);

        const int64_t before = game.Cash();
        game.Play(60);
        EXPECT_GT(game.Cash(), before);
    }
}

TEST(OldSaves, OneLeftOnTheVillageSquareWakesUpAtSeashellBay)
{
    TestGame game({.Save = "village-square"});

    EXPECT_EQ(TheSim().TargetLevelId(), 2);
    EXPECT_EQ(Zone(201).Level(), 5);
    EXPECT_EQ(FacilityOf(20101).Level(), 5);
    EXPECT_TRUE(Zone(209).IsOperational());
    Heard<TradeSettlementEvent> payments;
    game.Play(60);
    EXPECT_FALSE(payments.empty());
}
