/*
 * Checks that the second airport opens on rating and aircraft together, and that a map's reward is
 * paid once, both across a restart.
 */
#include "config/TableManager.h"
#include "fleet/AircraftManager.h"
#include "progression/maps/GameLevelManager.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

using namespace AppLogic;

TEST(MapList, StarsAndAircraftTogetherOpenTheSecondAirport)
{
    TestGame game;
    game.ReachRating(78);
    EXPECT_FALSE(game.App().GameLevelManager().IsUnlocked(2) || game.HasRedDot(1400));

    AircraftManager& fleet = game.App().AircraftManager();
    // Aircraft unlocked from the start count towards the eight, so the loop skips them and stops
    // unlocking once the total is reached.
    for (const auto& aircraft : TableManager::Tables().TbAircraft.DataList()) {
        if (fleet.UnlockedAircraftCount() < 8 && !fleet.IsAircraftUnlocked(aircraft.Id))
            fleet.UnlockAircraft(aircraft.Id);
    }
    EXPECT_TRUE(game.HasRedDot(1400));
    game.Step(2);
    game.KillAndRestart();
    EXPECT_TRUE(game.HasRedDot(1400));

    game.Tap("_btnLevelSwitch");
    EXPECT_FALSE(game.HasRedDot(1400));
    game.Tap("_btnGo");
    game.FinishLaunch();
    EXPECT_EQ(game.App().SimManager().TargetLevelId(), 2);
    EXPECT_FALSE(game.IsOpen(UIPageId::GameLevelSwitchPage));

    game.KillAndRestart();
    EXPECT_FALSE(game.HasRedDot(1400));
}

TEST(MapList, AMapPaysOnceForAllItsChapters)
{
    TestGame game;
    // Works on a copy, so the required chapter count can be set to 0 without touching the loaded
    // table. After the restart the same copy is refused, which leaves the stored claim as the
    // reason.
    GameLevelMapData map = *game.App().GameLevelManager().Models().front().Info;
    const int64_t before = game.Diamonds();
    EXPECT_FALSE(game.App().GameLevelManager().ClaimReward(map));

    map.RewardRequireTaskChapterCount = 0;
    EXPECT_TRUE(game.App().GameLevelManager().ClaimReward(map));
    game.Step(2);
    game.KillAndRestart();

    EXPECT_FALSE(game.App().GameLevelManager().ClaimReward(map));
    EXPECT_EQ(game.Diamonds(), before + 100);
}
