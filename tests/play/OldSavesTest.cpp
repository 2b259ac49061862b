/*
 * Starts the game from saves of earlier play and checks that nothing is lost and that the right
 * features are open. One test reads the ledger from the save before launch and compares it with
 * the file after a minute of play. Another holds the entries on the screen against the rating each
 * one needs, at once and after forty days away. The last expects a save from the village square to
 * wake up on the second map and earn there.
 */
#include "fleet/AircraftManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "sim/Airport.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "support/Ledger.h"

using namespace Airport;

namespace {

// The rating and yard level that the game must show right after loading the save of this name.
struct OldSave {
    const char* Name;
    int Rating, PowerYardLevel;
};

constexpr std::array SavesOfTheFirstAirport{OldSave{"ten-minutes", 10, 4}, OldSave{"first-map-finished", 62, 10}};

Ledger::Entries LedgerOnDisk(Host& host)
{
    // Reads the file and not the game's memory, so it shows what a next launch would find. Without
    // a save, value() throws and the test fails.
    return Ledger::Of(*DecodeGameRecord(host.Files().Read(SaveFolder::SaveFile).value()));
}

} // namespace

TEST(OldSaves, OfTheFirstAirportKeepAllTheyHadAndPlay)
{
    for (const OldSave& old : SavesOfTheFirstAirport) {
        SCOPED_TRACE(old.Name);
        // Declared before the game, whose constructor runs the hook that fills it. By the time the
        // game has started, the save may have been written anew.
        Ledger::Entries had;
        TestGame game(
            {.BeforeLaunch = [&](Host& host) { had = LedgerOnDisk(host); }, .Save = old.Name, .HasGiftPopUps = true});
        EXPECT_EQ(game.Account().GlobalRating(), old.Rating);
        EXPECT_EQ(Zone(PowerYard).Level(), old.PowerYardLevel);

        const int64_t cash = game.Cash();
        game.Play(60);
        EXPECT_GT(game.Cash(), cash);

        Ledger::Entries has = LedgerOnDisk(*game);
        for (const auto& [path, amount] : had) {
            // Cash of the first map may only have grown, so it is compared with the balance taken
            // before the minute of play. The later amount would hide a loss behind new income.
            if (path.ends_with("/1/Cash/"))
                EXPECT_GE(cash, amount);
            else if (path.ends_with("/2/Cash/"))
                EXPECT_EQ(has[path], 20'000) << "Seashell Bay begins as it does for everybody";
            else
                EXPECT_EQ(has[path], amount) << path;
        }
    }
}

TEST(OldSaves, OfTheFirstAirportOpenWhatTheirRatingHasEarned)
{
    const std::pair<int, const char*> entries[] = {{0, "_btnQuests"}, {0, "BtnAircraftSystem"},
        {0, "BtnScheduleSystem"}, {0, "BtnGachaSystem"}, {0, "BtnShopSystem"}, {8, "BtnOrderSystem"},
        {20, "ExtraCash/btn"}, {22, "_btnDoubleIncomePage"}, {24, "_btnSevenDaySignIn"}, {30, "CrowdActorSpeedUp/btn"},
        {34, "_btnOnlineDuration"}, {38, "ManagerTip/_mainBtn"}, {42, "btnGrowthFund"}, {44, "ExtraCrowdActor/btn"},
        {46, "_btnRank"}, {56, "_btnTurntable"}, {60, "_btnNoviceThreeDaySignIn"}, {32, "LostFoundTip/_mainBtn"},
        {74, "FreeGachaBox/btn"}, {98, "Invest/btn"}};
    for (const OldSave& old : SavesOfTheFirstAirport) {
        for (const int daysAway : {0, 40}) {
            SCOPED_TRACE(Fill("{0}, {1} days later", old.Name, daysAway));
            TestGame game({.BeforeLaunch = [=](Host& host) { host.Clock().Pass(daysAway * 86400); },
                .Save = old.Name,
                .HasGiftPopUps = true});
            for (game.Play(1); !game.IsIn(AppStateId::Sim_MainPageState); game.Play(1))
                game.PressBack();

            // The set compares addresses and not letters. That works because the pointers put in
            // and those looked up come from the same array.
            std::set<const char*> seen; // the tips take turns
            for (int second = 0; second < 140; ++second, game.Play(1)) {
                for (const auto& [rating, entry] : entries) {
                    if (game.IsShown(entry))
                        seen.insert(entry);
                }
            }
            // Checked both ways: with a rating of 10 the entry for 8 must have been seen and the
            // one for 20 must not.
            for (const auto& [rating, entry] : entries)
                EXPECT_EQ(seen.contains(entry), old.Rating >= rating) << entry;
            EXPECT_EQ(game.App().SimInteractablePropManager().TrashModels().empty(), old.Rating < 16);
            EXPECT_EQ(game.App().BattlePassManager().IsUnlock(), Zone(DutyFree).IsBuilt());
            EXPECT_TRUE(Zone(109).IsOperational());
            EXPECT_EQ(Zone(110).MeetNextLevelUnlockCondition(), old.Rating >= 37);
            EXPECT_EQ(game.App().AircraftManager().UnlockedAircraftCount(), 3);
        }
    }
}

TEST(OldSaves, OneLeftOnTheVillageSquareWakesUpAtSeashellBay)
{
    TestGame game({.Save = "village-square"});

    EXPECT_EQ(TheSim().TargetLevelId(), 2);
    EXPECT_EQ(Zone(201).Level(), 5);
    EXPECT_EQ(FacilityOf(20101).Level(), 5);
    EXPECT_TRUE(Zone(209).IsOperational());
    // Made before the game plays on, so that the payments of the coming minute are heard.
    Heard<TradeSettlementEvent> payments;
    game.Play(60);
    EXPECT_FALSE(payments.empty());
}
