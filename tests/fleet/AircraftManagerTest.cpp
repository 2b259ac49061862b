/*
 * Tests the aircraft a player owns: unlocking, levels, ranks, exchange, specialties, sorting and
 * what a save brings back. The tests set exact balances, act through the manager and then compare
 * what is left, often after a restart that shows it was saved. Fleet() and Aircraft() ask the
 * running app afresh, so they stay valid across a restart, while a reference held by a test would
 * not.
 */
#include "fleet/AircraftManager.h"

#include "config/TableManager.h"
#include "platform/host/Files.h"
#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"
#include "support/PhoneCalls.h"
#include "support/TestGame.h"
#include "ui/hints/GameUIHintManager.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <climits>

using namespace AppLogic;
using testing::ElementsAre;
using enum AircraftEquipmentType;
using enum GameCurrencyType;

namespace {

AircraftManager& Fleet()
{
    return App::Instance().AircraftManager();
}

AircraftModel& Aircraft(int id)
{
    return *Fleet().GetAircraftModel(id);
}

std::vector<int> OwnedIds(std::optional<AircraftModelSortType> sortType = {})
{
    std::vector<AircraftModel*> owned;
    Fleet().GetAircraftCurrentHave(owned);
    // The comparer returns a signed number, and below zero means that a comes first. Without a
    // sort type the manager's own order is kept.
    if (sortType)
        std::ranges::sort(owned, [&](auto* a, auto* b) { return AircraftManager::GetComparer(*sortType)(a, b) < 0; });
    std::vector<int> ids;
    std::ranges::transform(owned, std::back_inserter(ids), &AircraftModel::Id);
    return ids;
}

} // namespace

TEST(Fleet, AnOlderSaveGetsItsFirstAircraftAndKeepsThoseThatComeLater)
{
    TestGame game({.Save = "ten-minutes"});
    EXPECT_THAT(OwnedIds(), ElementsAre(111, 112, 121));

    Fleet().SetAircraftInfoChecked(111);
    Fleet().UnlockAircraft(412);
    // Unlocking twice must not add a second aircraft. Id 7 has no row, so the next call adds
    // nothing and logs an error, which the test has to take.
    Fleet().UnlockAircraft(412);
    Fleet().UnlockAircraft(7);
    EXPECT_TRUE(game.TookError("解锁Id为7"));
    game.KillAndRestart();

    EXPECT_THAT(OwnedIds(), ElementsAre(111, 112, 121, 412));
    EXPECT_EQ(Fleet().CAircraftCount(), 3);
    EXPECT_EQ(Fleet().SAircraftCount(), 1);
    EXPECT_FALSE(Aircraft(111).IsNeverCheckByPlayer);
    EXPECT_TRUE(Aircraft(412).IsNeverCheckByPlayer);
    EXPECT_EQ(Aircraft(412).CurrentSpecialtyData->Id, 2);
}

TEST(Fleet, LevelsStopAtTheCapUntilAStarIsPaidInFull)
{
    TestGame game;
    game.SetBalance(Gold, 100);
    // Four levels cost 62 of the 100 gold. The fifth would cost 29 of the remaining 38, so it is
    // the cap that ends the loop and not the money.
    while (Fleet().LevelUpAircraftEquipment(Aircraft(111), TicketPrice, /*needCost=*/true)) { }
    EXPECT_EQ(game.Balance(Gold), 100 - 10 - 13 - 17 - 22);

    game.SetBalance(AircraftFragmentNormal, 5);
    game.SetBalance(Widget, 9);
    // The fragments suffice but one widget is missing. The fragments must stay, so both costs are
    // checked before either is taken.
    EXPECT_FALSE(Fleet().RankUpAircraft(Aircraft(111), /*needCost=*/true));
    EXPECT_EQ(game.Balance(AircraftFragmentNormal), 5);
    game.SetBalance(Widget, 10);
    EXPECT_TRUE(Fleet().RankUpAircraft(Aircraft(111), /*needCost=*/true));
    EXPECT_TRUE(Fleet().LevelUpAircraftEquipment(Aircraft(111), TicketPrice, /*needCost=*/true));
    EXPECT_FALSE(Fleet().LevelUpAircraftEquipment(Aircraft(111), CargoCapacity, /*needCost=*/true))
        << "9 gold are left";
    // An aircraft that isn't owned is a mistake of the caller, so this throws instead of returning
    // false, even when it is free.
    EXPECT_THROW(Fleet().RankUpAircraft(Aircraft(411), /*needCost=*/false), std::logic_error);
    game.Play(0.1f); // one save is written at a time
    game.KillAndRestart();

    EXPECT_EQ(game.Balance(AircraftFragmentNormal) + game.Balance(Widget), 0);
    EXPECT_EQ(Aircraft(111).Rank, 1);
    EXPECT_EQ(Aircraft(111).Level(), 6);
    EXPECT_EQ(Aircraft(111).MaxLevel, 61);
    EXPECT_EQ(Aircraft(111).AttributeCurrent, (AircraftAttributes{90, 10, 8}));
    EXPECT_EQ(Aircraft(111).AttributeBest, (AircraftAttributes{270, 30, 28}));
    // Ends at the highest rank, where the call returns false.
    while (Fleet().RankUpAircraft(Aircraft(111), /*needCost=*/false)) { }
    EXPECT_EQ(Aircraft(111).Rank, 5);
}

TEST(Fleet, EachLineOfACostIsReportedAndWhatIsRefusedCostsNothing)
{
    TestGame game;
    // 5 for the rank, 40 for the first exchange, and 39 that fall one short of a second.
    game.SetBalance(AircraftFragmentNormal, 5 + 40 + 39);
    game.SetBalance(Widget, 10);
    game.SetBalance(Gold, 10);
    const AircraftExchangeData& offer = TableManager::Tables().TbAircraftExchange.DataList().front();
    // Has to exist before the purchases, since it gathers the calls they make.
    const PhoneCalls phone(game.Phone());

    Fleet().RankUpAircraft(Aircraft(111), /*needCost=*/true);
    Fleet().LevelUpAircraftEquipment(Aircraft(111), TicketPrice, /*needCost=*/true);
    EXPECT_FALSE(Fleet().ExchangeForAircraft(offer, Aircraft(112))) << "owned";
    EXPECT_FALSE(Fleet().ExchangeForAircraft(offer, Aircraft(411))) << "of another quality";
    EXPECT_TRUE(Fleet().ExchangeForAircraft(offer, Aircraft(113)));
    EXPECT_FALSE(Fleet().ExchangeForAircraft(offer, Aircraft(122))) << "one fragment short";

    // The rank reports two lines, one for the fragments and one for the widgets. The three refused
    // exchanges report none.
    EXPECT_THAT(phone.Values("HubEvent", "res_source"),
        ElementsAre("aircraft_rankup", "aircraft_starup_widget", "aircraft_levelup_gold", "aircraft_exchange"));
    EXPECT_THAT(phone.Values("HubEvent", "number"), ElementsAre("5", "10", "10", "40"));
    EXPECT_EQ(game.Balance(AircraftFragmentNormal), 39);
}

TEST(Fleet, OnlyARealChangeOfSpecialtyIsPaid)
{
    TestGame game;
    // A change costs 50, so 99 pay for one but not for two.
    game.SetBalance(Diamond, 99);

    // Aircraft 111 has this specialty already, and 411 isn't owned. Neither may cost anything.
    EXPECT_FALSE(Fleet().ChangeAircraftSpecialty(111, 1, /*needCost=*/true));
    EXPECT_FALSE(Fleet().ChangeAircraftSpecialty(411, 2, /*needCost=*/true));
    EXPECT_TRUE(Fleet().ChangeAircraftSpecialty(111, 3, /*needCost=*/true));
    EXPECT_FALSE(Fleet().ChangeAircraftSpecialty(111, 2, /*needCost=*/true));
    game.KillAndRestart();

    EXPECT_EQ(game.Diamonds(), 49);
    EXPECT_EQ(Aircraft(111).CurrentSpecialtyData->Id, 3);
}

TEST(Fleet, TheRedDotFollowsWhatCanBePaidAndLeavesCargoToTheOrderBoard)
{
    TestGame game;
    EXPECT_FALSE(game.HasRedDot(100));
    // Exactly the price of the first level.
    game.SetBalance(Gold, 10);
    EXPECT_TRUE(game.HasRedDot(100));

    // The levels are free, so the gold stays. The dot has to go because nothing but cargo is left
    // to raise, although a player could still do that.
    for (const int id : OwnedIds()) {
        for (const AircraftEquipmentType type : {TicketPrice, PassengerCapacity})
            while (Fleet().LevelUpAircraftEquipment(Aircraft(id), type, /*needCost=*/false)) { }
    }
    EXPECT_FALSE(game.HasRedDot(100));
}

TEST(Fleet, ANewAircraftIsHintedAtUntilTheListIsOpened)
{
    TestGame game;
    const auto isHintReady = [&] { return game.App().GameUIHintManager().IsOneTimeHintReady(101); };
    const auto hintComes = [&] { return game.PlayUntil([&] { return !isHintReady(); }, 30); };
    // Opening the list marks the first aircraft as seen, so they can't cause the hint later on.
    game.Tap("BtnAircraftSystem");
    game.Tap("AircraftListPage/BtnClose");
    ASSERT_TRUE(game.PlayUntil(isHintReady, 600)); // in case the first three were announced
    // The hint is ready but has nothing to point at, so thirty seconds pass without it.
    EXPECT_FALSE(hintComes());

    Fleet().UnlockAircraft(211);
    EXPECT_TRUE(hintComes());
}

TEST(Fleet, TheConsoleGivesLevelsBeyondTheRanksCap)
{
    TestGame game;

    Fleet().DebugGiveLevels(23);

    // Twenty levels take the ticket price to its best, 270, and the other three raise the seats
    // from 10 to 13. Cargo is not reached.
    EXPECT_EQ(Aircraft(111).AttributeCurrent, (AircraftAttributes{270, 13, 8}));
    EXPECT_EQ(Aircraft(211).Level(), 1);
}

TEST(Fleet, SortsByQualityLevelOrRank)
{
    TestGame game;
    Fleet().UnlockAircraft(211);
    Fleet().LevelUpAircraftEquipment(Aircraft(121), CargoCapacity, /*needCost=*/false);
    Fleet().RankUpAircraft(Aircraft(112), /*needCost=*/false);

    // All three orders ascend: the aircraft that stands out in quality, level or rank comes last.
    EXPECT_THAT(OwnedIds(AircraftModelSortType::Quality), ElementsAre(112, 111, 121, 211));
    EXPECT_THAT(OwnedIds(AircraftModelSortType::Level), ElementsAre(112, 111, 211, 121));
    EXPECT_THAT(OwnedIds(AircraftModelSortType::Rank), ElementsAre(211, 111, 121, 112));
}

TEST(Fleet, MakesTheBestOfOddRecords)
{
    // Holds a negative rank and level, a short level list, a repeated id, values at the limit of
    // int and an id without a row.
    GameRecord played{.recordId = 7, .version = GameRecordVersion::InitialVersion};
    played.AircraftSystemRecord.AircraftRecords = {{.Id = 111, .Rank = -2, .EquipmentsLevelList = {-1, 3}},
        {.Id = 111, .Rank = 4}, {.Id = 211, .Rank = INT_MAX, .EquipmentsLevelList = {INT_MAX, 1, 0}}, {.Id = 5}};
    // The file has to be in place before the game launches and reads it.
    TestGame game({.BeforeLaunch = [&](Host& host) {
        host.Files().MakeFolder("Save");
        host.Files().Replace("Save/SaveData.sav", EncodeGameRecord(played));
    }});

    EXPECT_EQ(Aircraft(111).Rank, 0);
    // One plus the 3 of the second entry: -1 and the missing third entry count as 0. The first
    // record of an id wins, so the rank 4 of the second is ignored.
    EXPECT_EQ(Aircraft(111).Level(), 4);
    EXPECT_FALSE(Aircraft(111).HasSpecialty());
    EXPECT_FALSE(Fleet().RankUpAircraft(Aircraft(211), /*needCost=*/false));
    EXPECT_FALSE(Fleet().LevelUpAircraftEquipment(Aircraft(211), CargoCapacity, /*needCost=*/false));
    EXPECT_EQ(Aircraft(211).AttributeCurrent, (AircraftAttributes{100, 15, 10}));
    EXPECT_FALSE(Fleet().IsAircraftUnlocked(5));
    // 111 and 211 from the save, and the starting aircraft 112 and 121 that it lacked. Id 5
    // doesn't count.
    EXPECT_EQ(Fleet().UnlockedAircraftCount(), 4);

    game.Play(0.1f);
    const auto saved = DecodeGameRecord(*game->Files().Read("Save/SaveData.sav"));
    const auto hasId = [](int id) { return testing::Field(&AircraftRecord::Id, id); };
    // The unknown id keeps its place, the repeated one is gone, and the added aircraft follow at
    // the end.
    EXPECT_THAT(saved->AircraftSystemRecord.AircraftRecords,
        ElementsAre(hasId(111), hasId(211), hasId(5), hasId(112), hasId(121)));
    // The limit applies to the running game alone; the stored rank is written back as it was read.
    EXPECT_EQ(saved->AircraftSystemRecord.AircraftRecords[1].Rank, INT_MAX);

    game.Tap("BtnAircraftSystem"); // a card makes an object for each star
    // With the stored rank of 211 taken as it is, the cards would need over two billion stars.
    EXPECT_TRUE(game.IsShown("GridAircraft/Card"));
}
