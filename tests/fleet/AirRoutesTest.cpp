/*
 * Tests air routes through the pages as a player uses them, and through the manager for rules and
 * saving. The fixture launches a game with the extra rows and switches the routes on; Restart()
 * does both again, so that what follows rests on the save. The helpers look controls up anew on
 * each call, because pages and cells change between presses. Fares serve as the proof that bonuses
 * arrive: FareOfTen() rises with the location's level and with the levels of the whole map.
 */
#include "fleet/routes/AirRouteManager.h"

#include "fleet/AirRoutes.h"
#include "fleet/routes/AirRouteLocationPages.h"
#include "fleet/routes/AirRoutePage.h"
#include "fleet/routes/AirRouteStates.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/scene/Scenes.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"

#include <gtest/gtest.h>

using namespace Airport;

namespace {

void OpenRoutePage(TestGame& game)
{
    // The state is pushed onto the stack, so that going back returns to the state before it.
    AppStateMachine::Instance().GoTo(AppStateId::Sim_AirRouteState, /*pushToStack=*/true);
    game.Play(0.5f);
}

/// 0 for none.
int LocationOf(int slotId)
{
    // The slot has to exist on the current map, as the result of FindSlot() is used without a
    // check.
    const AirRouteLocationModel* location = Routes().CurrentMapModel()->FindSlot(slotId)->TargetLocationModel;
    return location ? location->Id() : 0;
}

// Ten passengers pay 10 * (30 + location bonus + map bonus) + 200. Without routes that is 500.
int FareOfTen()
{
    const AircraftModel& withoutSpecialtyBonus = *App::Instance().AircraftManager().GetAircraftModel(112);
    return FlightScheduleManager::EvaluateBaseAircraftActionIncome(withoutSpecialtyBonus, Terminal1, 10);
}

AirRouteSystemRecord SavedRoutes()
{
    // Saving into an empty record shows what the manager itself writes, without going through a
    // file.
    GameRecord record;
    Routes().Save(record);
    return record.AirRouteSystemRecord;
}

class AirRoutes : public testing::Test {
protected:
    // The Game member is launched before this body runs, so the tables are loaded by now.
    AirRoutes() { SwitchRoutesOn(); }

    void Restart()
    {
        // The models are not part of what a launch brings back, so they are built again before the
        // test goes on.
        Game.KillAndRestart();
        SwitchRoutesOn();
    }

    void Press(SceneObject& control)
    {
        // Tries again for up to three seconds, since a control may still be moving in or covered.
        // A failed ASSERT leaves just this helper, and the test itself carries on.
        ASSERT_TRUE(Game.PlayUntil([&] { return Ui::Press(control); }, 3)) << control.Name();
        Game.Step();
    }

    void PressAssignOf(int index)
    {
        // The index counts the visible cells and is not a location id: in the near region 0 is the
        // beach, 1 the mountains and 2 the city.
        const GridCell* cell = Ui::Find("gridLocationCell")->Get<VirtualGrid>()->VisibleCells().at(size_t(index));
        Press(*cell->Object().FirstBelowNamed("btnAssign"));
    }

    std::vector<AirRouteSlotInfoCell*> Cells()
    {
        return Ui::Find("scrollRectAirRouteSlot")->AllBelow<AirRouteSlotInfoCell>();
    }
    /// The first that is shown: while one is edited, that one.
    AirRouteSlotInfoCell& Cell() { return *Ui::Find("scrollRectAirRouteSlot/SlotInfo")->Get<AirRouteSlotInfoCell>(); }
    void TapHour(size_t hour) { Press(Cell().Object().AllBelow<AirRouteScheduleSlotCell>().at(hour)->Object()); }
    void TapFirstIdleAircraft()
    {
        Press(Ui::Find("EditCellScroller")->Get<VirtualGrid>()->VisibleCells()[0]->Object());
    }

    void EnterEditMode(size_t column = 0)
    {
        // Enters the mode directly on the page, because the page's edit button leads to the flight
        // schedule instead. The pause lets the change finish.
        UIManager::Instance().GetPage<AirRoutePage>(UIPageId::AirRoutePage)->EnterEditMode(*Cells().at(column));
        Game.Play(0.7f);
    }

    TestGame Game{WithRouteRows()};
};

} // namespace

TEST(AirRoutesAsShipped, AddNothingShowEmptyPagesAndKeepWhatASaveHolds)
{
    TestGame game({.Save = "ten-minutes"});
    Routes().ApplyAirRouteExpEarning(Terminal1, 111);
    // Starts empty, so that a callback that never comes can be told from a refusal.
    std::optional<bool> answer;
    Routes().StartAssignAirRouteLocation(Slot1, Beach, /*isPayByAds=*/false, [&](bool isDone) { answer = isDone; });

    EXPECT_EQ(answer, false);
    EXPECT_EQ(FareOfTen(), 10 * 30 + 200);
    const AirRouteSystemRecord fresh = SavedRoutes();
    EXPECT_EQ(fresh.Version, AirRouteSystemVersion::NoVersion);
    // An unused feature must leave the save as it was, without empty lists in it.
    EXPECT_TRUE(fresh.MapRecords.IsNull() && fresh.LocationRecords.IsNull());

    OpenRoutePage(game);
    EXPECT_FALSE(game.IsShown("btnChangeLocation"));
    const AirRouteSlotInfo anySlot;
    // The button is hidden without a route, so its handler is called directly. Even with an empty
    // slot the list page has to open.
    AirRouteState::Get().OnBtnChangeAirRouteLocationClick({.Info = anySlot});
    game.Play(0.5f);
    EXPECT_TRUE(game.IsOpen(UIPageId::AirRouteLocationListPage));
    EXPECT_FALSE(game.IsShown("btnAssign") || game.IsShown("regionLockDisplay"));

    GameRecord older;
    // No table has a row for location 7. Its record must still pass through loading and saving
    // unchanged, or a player would lose it.
    older.AirRouteSystemRecord.LocationRecords[7] = {
        .CurrentLevel = 2, .CurrentExp = 9, .IsMaxLevelRewardApplied = true};
    Routes().Load(older);
    const AirRouteLocationRecord kept = SavedRoutes().LocationRecords.at(7);
    EXPECT_EQ(std::tuple(kept.CurrentLevel, kept.CurrentExp, kept.IsMaxLevelRewardApplied), std::tuple(2, 9, true));
}

TEST_F(AirRoutes, FlightsEarnTheExpForALevelThatRaisesTheFare)
{
    EXPECT_EQ(FareOfTen(), 10 * (30 + 5 + 4) + 200) << "its own location, and all four of the map";
    // 40 of the 50 that the first level asks for are the 80% below.
    Routes().AddExpToLocation(Beach, 40);
    LoadSchedule({{Terminal1, EveryHour(111)}});
    OpenRoutePage(Game);
    EXPECT_EQ(Game.Text("textProgress"), "80.0%");
    // A flight every hour with ten seats makes 24 * 10 = 240 a day.
    EXPECT_EQ(Game.Text("textExpAcquireOneDay"), "240/");
    EXPECT_EQ(Game.Text("textUnlockRank"), std::to_string(TheSim().GetTerminalZoneUnlockSimLevelScore(Terminal2)));
    EXPECT_FALSE(Game.IsShown("btnLevelUpLocation"));

    ASSERT_TRUE(Game.PlayUntil([&] { return Game.IsShown("btnLevelUpLocation"); }, 200));
    EXPECT_EQ(Routes().GetLocationExp(Beach), 50) << "a flight brings its ten seats";
    Game.Tap("btnLevelUpLocation");
    EXPECT_TRUE(Game.IsOpen(UIPageId::AirRouteLocationLevelUpPage));
    EXPECT_EQ(Game.Text("textTicketBuff"), "100/");
    // The beach is at level 1 now and gives 100. The map bonus is 2 from the beach and 1 from each
    // of the other three, so 5.
    EXPECT_EQ(FareOfTen(), 10 * (30 + 100 + 5) + 200);

    // More than the 60 + 80 still missing, so the next press goes straight to the top level.
    Routes().AddExpToLocation(Beach, 500);
    Game.PressBack();
    Routes().ApplyAirRouteExpEarning(Terminal1, 111);
    Game.Tap("btnLevelUpLocation");
    EXPECT_EQ(Game.Text("textProgress"), "MAX");
    EXPECT_FALSE(Game.IsShown("btnLevelUpLocation"));

    Game.Play(31); // exp and levels wait for the periodic save
    Restart();
    // At the top the beach gives 300, and the map bonus is 4 + 3 = 7.
    EXPECT_EQ(FareOfTen(), 10 * (30 + 300 + 7) + 200);
}

TEST_F(AirRoutes, OneLevelUpTakesEveryLevelThatTheExpCovers)
{
    // A loss doesn't take the experience below 0, and 49 falls one short of a level. 120 covers 50
    // + 60, which leaves level 2 and a rest of 10. A huge gain stops at MaxExp before the 190 for
    // all levels are taken off. The order matters, as the beach and the city come up twice and
    // keep their state.
    const struct {
        int LocationId, Gain, Level, ExpLeft;
    } cases[] = {
        {Beach, -5, 0, 0}, {Beach, 49, 0, 49}, {Mountains, 120, 2, 10},
        {City, INT_MAX, 3, AirRouteManager::MaxExp - 190},
        {City, 7, 3, AirRouteManager::MaxExp - 190}, // the top level gains nothing
    };
    for (const auto& [id, gain, level, expLeft] : cases) {
        const AirRouteLocationModel& location = *Routes().GetLocationModel(id);
        const int before = location.CurrentLevel;
        Routes().AddExpToLocation(id, gain);
        // A result is expected just when a level was gained, so the level before has to be
        // remembered.
        EXPECT_EQ(Routes().CheckAndApplyLocationLevelUp(id).has_value(), level > before) << gain;
        EXPECT_EQ(std::pair(location.CurrentLevel, location.CurrentExp), std::pair(level, expLeft)) << gain;
    }
    // The top level asks for no experience, so its progress counts as full.
    EXPECT_EQ(Routes().GetLocationModel(City)->ExpProgress(), 1);
}

TEST_F(AirRoutes, ASlotMovesForItsPriceAndARegionOpensByRating)
{
    // One diamond short: the press must neither move the slot nor leave the list.
    Game.SetBalance(GameCurrencyType::Diamond, SignCost - 1);
    OpenRoutePage(Game);
    Game.Tap("btnChangeLocation");
    EXPECT_TRUE(Game.IsShown("rectInUse"));
    PressAssignOf(1);
    EXPECT_TRUE(LocationOf(Slot1) == Beach && Game.IsIn(AppStateId::Sim_AirRouteLocationListState));

    Game.SetBalance(GameCurrencyType::Diamond, 2 * SignCost);
    PressAssignOf(1);
    EXPECT_TRUE(Game.IsIn(AppStateId::Sim_AirRouteState));
    EXPECT_EQ(Game.Diamonds(), SignCost);
    // The second terminal isn't built yet, so its slot gives the mountains up without resistance.
    // Once it is built, such a move is refused, as a later test shows.
    EXPECT_EQ(LocationOf(Slot2), 0) << "its default was taken";
    EXPECT_FALSE(Routes().GetLocationModel(Beach)->IsAssigned());

    const auto tapFarRegion = [&] { Press(*Ui::Find("RegionTabs")->Children()[1]); };
    Game.Tap("btnChangeLocation");
    tapFarRegion();
    EXPECT_EQ(Game.Text("textUnlockLevelValue"), "60");
    EXPECT_FALSE(Game.IsShown("btnUnlock") || Game.IsShown("gridLocationCell"));
    EXPECT_FALSE(Routes().TryUnlockRegion(*Routes().CurrentMapModel()->ContainedRegionModels[1]));
    // The old town lies in a region that is still locked, and the mountains already belong to this
    // slot. Neither try may cost anything.
    for (const int refused : {OldTown, Mountains})
        Routes().StartAssignAirRouteLocation(Slot1, refused, /*isPayByAds=*/false);
    EXPECT_EQ(Game.Diamonds(), SignCost);

    Game.ReachRating(FarRegionRating);
    tapFarRegion();
    Game.Tap("btnUnlock");
    // The far region has a single location, so the first cell is the old town. It takes the last
    // 25 diamonds.
    PressAssignOf(0);

    Restart();
    // The first slot has left the mountains, so after the restart the second has its default
    // again.
    EXPECT_EQ(std::pair(LocationOf(Slot1), LocationOf(Slot2)), std::pair(OldTown, Mountains));
    EXPECT_EQ(Routes().GetRegionUnlockState(FarRegion), AirRouteRegionUnlockState::Unlock);
    EXPECT_EQ(Game.Diamonds(), 0);
}

TEST_F(AirRoutes, AWatchedVideoPaysForAMove)
{
    // With no ticket left to pay with, the video has to be watched.
    Game.SetBalance(GameCurrencyType::AdTicket, 0);
    const int64_t diamonds = Game.Diamonds();
    std::vector<bool> answers;
    // The first video is closed early and the second one accepted. The check at the start of the
    // second round shows that the closed one moved nothing.
    for (const char* ending : {"BtnPhoneClose", "BtnPhoneAccept"}) {
        Game.Play(1.1f);
        EXPECT_EQ(LocationOf(Slot1), Beach);
        Routes().StartAssignAirRouteLocation(
            Slot1, City, /*isPayByAds=*/true, [&](bool isDone) { answers.push_back(isDone); });
        Game.Tap(ending);
    }
    Game.Play(1);

    // One answer for two tries: a video that is closed early does not call back at all.
    EXPECT_EQ(answers, std::vector{true});
    Restart();
    EXPECT_EQ(LocationOf(Slot1), City);
    EXPECT_EQ(Game.Diamonds(), diamonds);
}

TEST_F(AirRoutes, TheInfoPageSellsItsLocationAndClosesWithTheList)
{
    Game.SetBalance(GameCurrencyType::Diamond, SignCost);
    // 50 fills the city's first level exactly. The level-up isn't applied, so the page shows 100%.
    Routes().AddExpToLocation(City, 50);
    OpenRoutePage(Game);
    Game.Tap("btnChangeLocation");
    // The page is copied straight into the popup layer and given its location by hand, while the
    // list stays open behind it.
    SceneObject& info = Game->Scenes().Copy(*GameAssetHelper::FindAsset<Template>("ui/routes/LocationInfoPage"),
        UIManager::Instance().GetLayerTransform("PopUp"));
    info.Get<AirRouteLocationInfoPage>()->SetData(*Routes().GetLocationModel(City));
    Game.Play(0.5f);
    EXPECT_EQ(Game.Text("textProgress"), "100.0%");
    EXPECT_EQ(Game.Text("textAssignCostValue"), "25");

    // The list's cells have a button of the same name, so this one is sought below the info page.
    Press(*info.FirstBelowNamed("btnAssign"));
    Game.Play(1);
    EXPECT_FALSE(info.IsActive());
    EXPECT_EQ(Game.Text("textLocationName"), "City");
    EXPECT_EQ(Game.Diamonds(), 0);
}

TEST_F(AirRoutes, EditsInPlaceAreSavedOrDiscarded)
{
    // The list begins at midnight, so aircraft 112 flies at hour 0. That leaves 111 and 121 idle.
    LoadSchedule({{Terminal1, {112}}});
    OpenRoutePage(Game);
    EnterEditMode();
    EXPECT_FALSE(Game.IsShown("textUnlockRank"));
    TapFirstIdleAircraft();
    EXPECT_EQ(TheSchedule().GetCurrentAssignedAircraftCount(Terminal1), 1) << "no hour is selected";

    TapHour(23);
    TapFirstIdleAircraft();
    // After an aircraft is placed, the selection moves to the next free hour: from 23 past 0,
    // which is taken, to 1.
    EXPECT_EQ(Cell().CurrentSelectedSlotIndex(), 1) << "round midnight, past the hour that is taken";
    TapFirstIdleAircraft();
    // The third and last aircraft is placed, so the list has none left to offer and the button
    // takes its place.
    EXPECT_TRUE(Game.IsShown("BtnGo"));
    // The first tap selects the hour and the second clears it. That makes 112 idle again and hides
    // the button.
    TapHour(0);
    TapHour(0); // the selected hour is cleared
    EXPECT_FALSE(Game.IsShown("BtnGo"));
    Game.Tap("BtnSave");
    EXPECT_EQ(TheSchedule().TryGetTerminalSchedule(Terminal1, 0), std::nullopt);
    EXPECT_EQ(TheSchedule().TryGetTerminalSchedule(Terminal1, 1), 111);
    EXPECT_EQ(TheSchedule().TryGetTerminalSchedule(Terminal1, 23), 121);
    // Ten come from the seats of aircraft 111, which leaves 14 for 121.
    EXPECT_EQ(Game.Text("textExpAcquireOneDay"), "24/");

    EnterEditMode();
    Game.Tap("btnUnassignAll");
    // Edits act on the live schedule at once. Leaving without saving therefore has to put the
    // saved flights back.
    EXPECT_EQ(TheSchedule().GetCurrentAssignedAircraftCount(Terminal1), 0);
    Game.Tap("BtnCloseEditWindow");
    // In this dialog cancel discards the edits. Confirm, used further down, keeps them, and the
    // hours stay empty.
    Game.Tap("CancelButton");
    EXPECT_EQ(Cell().PreviewNodes->Count(), 2u) << "the saved flights are back on the strip";
    EXPECT_TRUE(Game.IsShown("textUnlockRank"));

    EnterEditMode();
    Game.Tap("btnUnassignAll");
    Game.PressBack();
    Game.Tap("ConfirmButton");
    EXPECT_TRUE(Game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(TheSchedule().TryGetTerminalSchedule(Terminal1, 1), std::nullopt);

    OpenRoutePage(Game);
    // The page must not open in edit mode because it was left in it.
    EXPECT_FALSE(Game.IsShown("EditWindow") || Game.IsShown("EditPart"));
    Game.Tap("btnStartEdit");
    EXPECT_TRUE(Game.IsIn(AppStateId::Sim_FlightScheduleState));
}

TEST_F(AirRoutes, WithNoAircraftLeftGoAsksAndLeadsToTheBoxes)
{
    // These take hours 0 and 1, so placing 121 at hour 2 uses up the last idle aircraft.
    LoadSchedule({{Terminal1, {111, 112}}});
    OpenRoutePage(Game);
    EnterEditMode();
    TapHour(2);
    TapFirstIdleAircraft();

    Game.Tap("BtnGo");
    // Cancel declines to save but doesn't stop the trip to the boxes. Of the three flights, the
    // two saved ones remain.
    Game.Tap("MessageDialogPage/CancelButton");

    EXPECT_TRUE(Game.IsIn(AppStateId::GachaSystemState));
    EXPECT_FALSE(Game.IsOpen(UIPageId::AirRoutePage));
    EXPECT_EQ(TheSchedule().GetCurrentAssignedAircraftCount(Terminal1), 2);
}

TEST_F(AirRoutes, ATerminalThatIsBuiltLaterKeepsItsOwnRouteAndHours)
{
    OpenRoutePage(Game);
    Game.PressBack();
    Game.ReachRating(FarRegionRating);
    BuyEverything(Game);
    Game.App().AircraftManager().DebugGiveLevels(4); // the second terminal asks for level 5
    // The mountains are the default of the second slot, whose terminal now stands, so the first
    // slot can't take them.
    Routes().StartAssignAirRouteLocation(Slot1, Mountains, /*isPayByAds=*/false);
    EXPECT_EQ(std::pair(LocationOf(Slot1), LocationOf(Slot2)), std::pair(Beach, Mountains)) << "it is in use now";

    OpenRoutePage(Game);
    ASSERT_EQ(Cells().size(), 2u);
    EnterEditMode(1);
    TapHour(5);
    TapFirstIdleAircraft();
    Game.Tap("BtnSave");
    EXPECT_EQ(TheSchedule().TryGetTerminalSchedule(Terminal2, 5), 112) << "the one for the mountains came first";
    EXPECT_EQ(std::pair(Cells()[0]->PreviewNodes->Count(), Cells()[1]->PreviewNodes->Count()),
        std::pair(size_t{0}, size_t{1}));

    Routes().ApplyAirRouteExpEarning(Terminal2, 112);
    // The experience goes to the location of the terminal that was flown from: 10 of 50 for the
    // mountains, nothing for the beach.
    EXPECT_EQ(Cells()[0]->ExpBar->textProgress->Text(), "0.0%");
    EXPECT_EQ(Cells()[1]->ExpBar->textProgress->Text(), "20.0%");

    // The button of the second column is pressed, so the city goes to the second slot and the
    // first keeps the beach.
    Press(Cells()[1]->btnChangeLocation->Object());
    PressAssignOf(2);
    EXPECT_EQ(std::pair(LocationOf(Slot1), LocationOf(Slot2)), std::pair(Beach, City));
}

TEST_F(AirRoutes, MapsShareRegionsAndLevelsButNotTheirSlots)
{
    Game.SetBalance(GameCurrencyType::Diamond, SignCost);
    Game.ReachRating(FarRegionRating);
    ASSERT_TRUE(Routes().TryUnlockRegion(*Routes().CurrentMapModel()->ContainedRegionModels[1]));
    Game.Play(0.1f); // one save is written at a time
    Restart();
    OpenRoutePage(Game);
    Game.Tap("btnChangeLocation");
    PressAssignOf(2);
    // 50 takes the old town to level 1, although no slot of this map uses it.
    Routes().AddExpToLocation(OldTown, 50);
    Routes().CheckAndApplyLocationLevelUp(OldTown);

    Game.SwitchMap(2);
    SwitchRoutesOn();
    // Level 1 of the old town gives 100 to its slot. This map has no other location, so its whole
    // bonus is 2.
    EXPECT_EQ(std::pair(Routes().GetAirRouteSlotBonusByTerminalId(BayTerminal), Routes().MapTicketPriceBonus()),
        std::pair(100, 2));
    OpenRoutePage(Game);
    EXPECT_EQ(Cells().size(), 1u);
    Game.Tap("btnChangeLocation");
    EXPECT_TRUE(Game.IsShown("rectInUse")) << "its one region is open here too";

    Game.SwitchMap(1);
    SwitchRoutesOn();
    EXPECT_EQ(LocationOf(Slot1), City);
    // The old town is in use on the second map, but assignments count for their own map alone.
    EXPECT_FALSE(Routes().GetLocationModel(OldTown)->IsAssigned());
}
