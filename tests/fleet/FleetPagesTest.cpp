#include "fleet/AircraftManager.h"

#include "app/account/AccountConfig.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/AircraftListPage.h"
#include "fleet/ui/FleetStates.h"
#include "fleet/ui/FlightSchedulePage.h"
#include "framework/localization/UiUtility.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using testing::HasSubstr;
using enum GameCurrencyType;

namespace {

constexpr int Terminal1 = 109;

AircraftManager& Fleet()
{
    return App::Instance().AircraftManager();
}

AircraftModel& Aircraft(int id)
{
    return *Fleet().GetAircraftModel(id);
}

FlightScheduleManager& Schedule()
{
    return App::Instance().FlightScheduleManager();
}

FlightSchedulePage& SchedulePage()
{
    return *UIManager::Instance().GetPage<FlightSchedulePage>(UIPageId::FlightSchedulePage);
}

void Press(TestGame& game, SceneObject& control)
{
    game.Play(1.1); // until the page stands still
    ASSERT_TRUE(Ui::Press(control)) << control.Name();
    game.Play(0.1);
}

FlightScheduleSlot& SlotOfTerminal1(int shift)
{
    return *SchedulePage().ShiftRows[static_cast<size_t>(shift)]->Slots[0];
}

/// The first card of the list is aircraft 111.
void OpenFirstAircraft(TestGame& game)
{
    game.Tap("BtnAircraftSystem");
    game.Tap("GridAircraft/Card");
}

} // namespace

TEST(SchedulePage, FillsHourAfterHourAndKeepsWhatIsSaved)
{
    TestGame game({.Save = "ten-minutes"});
    EXPECT_TRUE(game.IsShown("FlightsDot/Dot"));
    game.Tap("BtnScheduleSystem");
    game.Tap("BtnEdit");
    const int first = SchedulePage().CurrentSelectedRowIndex();
    EXPECT_EQ(first, Schedule().NextShiftIndex());
    EXPECT_EQ(game.Text("EditCellScroller/textSpecialtyPercent"), "120%");
    for (int tap = 0; tap < 3; ++tap)
        game.Tap("EditCellScroller/IdleAircraft");
    EXPECT_TRUE(game.IsShown("BtnGo"));
    EXPECT_EQ(Schedule().TryGetTerminalSchedule(Terminal1, first), std::nullopt);

    game.Tap("BtnSave");
    game.KillAndRestart();

    // Aircraft with the terminal's specialty were offered first.
    for (int hour = first; const int id : {121, 111, 112})
        EXPECT_EQ(Schedule().TryGetTerminalSchedule(Terminal1, hour++ % 24), id);
    EXPECT_FALSE(game.IsShown("FlightsDot/Dot"));
}

TEST(SchedulePage, SaysWhichLevelATerminalTakes)
{
    constexpr int Terminal2 = 110;
    TestGame game;
    SimManager::Instance().DebugLevelAllDevZoneAndFacilityUntilMax();
    game.Play(3);
    game.Tap("BtnScheduleSystem");
    Press(game, SchedulePage().ShiftRows[9]->Slots[1]->Object());
    game.Tap("EditCellScroller/IdleAircraft");

    EXPECT_EQ(Schedule().GetCurrentAssignedAircraftCount(Terminal2), 0);
    EXPECT_EQ(game.Text("HintToast"), "This terminal takes aircraft from Lv.5");
    EXPECT_EQ(game.Text("EditCellScroller/textMinLevel"), "Lv:5");

    for (int levels = 0; levels < 4; ++levels)
        Fleet().LevelUpAircraftEquipment(Aircraft(112), AircraftEquipmentType::TicketPrice, /*needCost=*/false);
    Press(game, SchedulePage().ShiftRows[9]->Slots[0]->Object());
    Press(game, SchedulePage().ShiftRows[9]->Slots[1]->Object());
    game.Tap("EditCellScroller/IdleAircraft"); // those that it takes come first
    EXPECT_EQ(Aircraft(112).AssignedTerminalId, Terminal2);
}

TEST(SchedulePage, ScrollsOnlyToAnHourThatTheEditWindowHides)
{
    for (const int hour : {12, 21}) {
        TestGame game({.Host = {.ScreenWidth = 1500, .ScreenHeight = 900},
            .BeforeLaunch = [&](Host&) { SimConfig::Instance().SimLevelConfigs[0].InitSimTime = hour * 60; }});
        game.Tap("BtnScheduleSystem");
        ScrollView& rows = *SchedulePage().RowScroller;
        const auto isInSight = [&](int shift) {
            game.Play(1.5f);
            const Rect view = rows.Object().Get<UiRect>()->WorldRect();
            const Rect slot = SlotOfTerminal1(shift).Object().Get<UiRect>()->WorldRect();
            return view.Min.y <= slot.Min.y && slot.Max.y <= view.Max.y;
        };
        const float offset = rows.Offset();
        game.Tap("BtnEdit");
        EXPECT_TRUE(isInSight(SchedulePage().CurrentSelectedRowIndex())) << hour;
        EXPECT_EQ(rows.Offset() == offset, hour == 12);

        game.Tap("BtnCloseEditWindow");
        rows.SetPosition(1);
        Press(game, SlotOfTerminal1(23).Object());
        EXPECT_TRUE(isInSight(23));
    }
}

TEST(SchedulePage, AsksBeforeEditsAreLeftBehind)
{
    TestGame game({.Save = "ten-minutes"});
    const int hour = Schedule().NextShiftIndex();
    game.Tap("BtnScheduleSystem");
    Press(game, SlotOfTerminal1(hour).Object());
    game.Tap("EditCellScroller/IdleAircraft");
    game.Tap("BtnCloseEditWindow");
    game.Tap("MessageDialogPage/ConfirmButton");
    EXPECT_EQ(Schedule().TryGetTerminalSchedule(Terminal1, hour), 121);
    EXPECT_FALSE(SchedulePage().IsEditMode());

    Press(game, SlotOfTerminal1(hour).Object());
    EXPECT_TRUE(Aircraft(121).AssignedTerminalId);
    Press(game, SlotOfTerminal1(hour).Object()); // the second tap empties it
    EXPECT_FALSE(Aircraft(121).AssignedTerminalId);
    game.Tap("EditCellScroller/IdleAircraft");
    game.Tap("Tabs/btnUnassign");
    game.Tap("MessageDialogPage/ConfirmButton");
    EXPECT_EQ(Schedule().GetCurrentAssignedAircraftCount(Terminal1), 0);

    game.Tap("FlightSchedulePage/BtnClose");
    game.Tap("MessageDialogPage/CancelButton");
    EXPECT_FALSE(game.IsOpen(UIPageId::FlightSchedulePage));
    EXPECT_EQ(Aircraft(121).AssignedScheduleIndex, hour);
}

TEST(SchedulePage, LeadsToAnAircraftAndToAnUnbuiltTerminalAndBack)
{
    TestGame game({.Save = "ten-minutes"});
    Schedule().AssignAircraftToScheduleTable(111, Terminal1, 13);
    Schedule().ApplyCurrentLevelScheduleToArchive();
    OpenFirstAircraft(game);
    EXPECT_EQ(game.Text("departureTimeText"), "Departs 13:00");
    game.Tap("flightInfoBtn");
    EXPECT_EQ(SchedulePage().CurrentSelectedRowIndex(), 13);

    Press(game, SlotOfTerminal1(13).btnCheck->Object());
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_AircraftInfoPage));
    game.Tap("AircraftInfoPage/BtnClose");
    EXPECT_EQ(SchedulePage().CurrentSelectedRowIndex(), 13);

    Press(game, SchedulePage().TerminalTabs[1]->btnShowToBuildBtn->Object());
    game.Tap("btnToBuildPage");
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_SelectedDevZoneState));
    game.Play(1);
    EXPECT_FALSE(game.IsOpen(UIPageId::FlightSchedulePage) || game.IsOpen(UIPageId::AircraftListPage));
    game.PressBack();
    game.Tap("FlightSchedulePage/BtnClose");
    game.Tap("AircraftListPage/BtnClose");
    for (const UIPageId page : {UIPageId::FlightSchedulePage, UIPageId::AircraftInfoPage, UIPageId::AircraftListPage})
        EXPECT_FALSE(game.IsOpen(page));

    game.Tap("BtnScheduleSystem"); // no aircraft is in focus any more
    EXPECT_FALSE(SchedulePage().IsEditMode());
}

TEST(SchedulePage, WhatItShowsFliesWhateverPageTakesOver)
{
    using Way = void (*)(TestGame&);
    const std::pair<const char*, Way> ways[] = {
        {"by the top bar", [](TestGame& game) { game.Tap("btnPlayInfo"); }},
        {"by way of an aircraft's stars",
            [](TestGame& game) {
                Press(game, SlotOfTerminal1(Aircraft(121).AssignedScheduleIndex).btnCheck->Object());
                game.Tap("AircraftInfoPage/BtnRankUp");
                game.Tap("AircraftStarUpPage/rankUpBtn");
                EXPECT_TRUE(game.IsIn(AppStateId::GachaSystemState));
            }},
        {"by closing the game", [](TestGame& game) { game->RequestQuit(); }},
        {"by a pop-up, which takes the page's own question along",
            [](TestGame& game) {
                game.Tap("FlightSchedulePage/BtnClose");
                EXPECT_TRUE(game.IsOpen(UIPageId::MessageDialogPage));
                game.StayInBackground(400);
                game.Play(1);
                EXPECT_TRUE(game.IsOpen(UIPageId::OfflineEarningsPage));
                EXPECT_FALSE(game.IsOpen(UIPageId::MessageDialogPage));
            }},
    };
    for (const auto& [way, leave] : ways) {
        SCOPED_TRACE(way);
        TestGame game({.Save = "ten-minutes"});
        game.Tap("BtnScheduleSystem");
        game.Tap("BtnEdit");
        game.Tap("EditCellScroller/IdleAircraft");
        const int hour = Aircraft(121).AssignedScheduleIndex;

        leave(game);
        game.Step();
        game.KillAndRestart();

        EXPECT_EQ(Schedule().TryGetTerminalSchedule(Terminal1, hour), 121);
    }
}

TEST(SchedulePage, StillDiscardsEditsAfterTheGameWasMinimised)
{
    TestGame game({.Save = "ten-minutes"});
    game.Tap("BtnScheduleSystem");
    game.Tap("BtnEdit");
    game.Tap("EditCellScroller/IdleAircraft");
    const int hour = Aircraft(121).AssignedScheduleIndex;

    game.StayInBackground(10);
    game.Tap("FlightSchedulePage/BtnClose");
    game.Tap("MessageDialogPage/CancelButton");

    EXPECT_FALSE(Aircraft(121).AssignedTerminalId);
    game.KillAndRestart();
    EXPECT_FALSE(Schedule().TryGetTerminalSchedule(Terminal1, hour));
}

TEST(SchedulePage, AsksBeforeItLeadsToTheBoxes)
{
    TestGame game({.Save = "ten-minutes"});
    game.Tap("BtnScheduleSystem");
    game.Tap("BtnEdit");
    for (int tap = 0; tap < 3; ++tap)
        game.Tap("EditCellScroller/IdleAircraft");

    game.Tap("BtnGo");
    game.Tap("MessageDialogPage/ConfirmButton");

    EXPECT_TRUE(game.IsIn(AppStateId::GachaSystemState));
    game.KillAndRestart();
    EXPECT_EQ(Schedule().GetCurrentAssignedAircraftCount(Terminal1), 3);
}

TEST(SchedulePage, SelectsTheNextFreeHourForAnIdleAircraft)
{
    TestGame game({.Save = "ten-minutes"});
    SimManager::Instance().DebugLevelAllDevZoneAndFacilityUntilMax(); // the second terminal is free, but takes none
    game.Play(3);
    for (const int id : {211, 221, 311, 321, 411}) // they suit the terminal better, and come first
        Fleet().UnlockAircraft(id);
    const int taken = Schedule().NextShiftIndex();
    Schedule().AssignAircraftToScheduleTable(121, Terminal1, taken);
    AppStateMachine::Instance().GoTo(
        AppStateId::Sim_AircraftInfoPage, /*pushToStack=*/true, AircraftInfoPageState::StateParam::New(Aircraft(112)));

    game.Tap("editScheduleBtn");

    const VirtualGrid& idle = *SchedulePage().EditWindow->EditCellScroller->grid;
    Press(game, idle.VisibleCells().back()->Object());
    EXPECT_EQ(Aircraft(112).AssignedScheduleIndex, (taken + 1) % 24);

    game.Tap("BtnSave");
    game.Tap("BtnEdit");
    EXPECT_EQ(SchedulePage().CurrentSelectedRowIndex(), (taken + 2) % 24);
}

TEST(SchedulePage, ReachesAFifthTerminal)
{
    TestGame game;
    SimLevelScheduleModel model = Schedule().CurrentSimLevelScheduleModel();
    model.TerminalDataInSimLevel.insert(model.TerminalDataInSimLevel.begin(), 3, model.TerminalDataInSimLevel[0]);
    game.Tap("BtnScheduleSystem");
    EXPECT_FALSE(game.IsShown("btnGroupSwitchPageRight"));
    SchedulePage().SetData(model);
    SchedulePage().RefreshAll();

    game.Tap("btnGroupSwitchPageRight");

    EXPECT_EQ(game.Text("textTerminalName"), "T2");
    EXPECT_FALSE(game.IsShown("btnGroupSwitchPageRight"));
}

TEST(SchedulePage, OffersAnAircraftWithoutASpecialtyLast)
{
    TestGame game;
    Aircraft(121).CurrentSpecialtyData = Aircraft(111).CurrentSpecialtyData = nullptr;
    OpenFirstAircraft(game);
    game.Tap("editSpecialtyBtn");
    EXPECT_EQ(game.Text("bonusText"), "100%");
    game.Tap("AircraftEditSpecialtyPage/BtnClose");
    game.Tap("editScheduleBtn");

    game.Tap("EditCellScroller/IdleAircraft");

    EXPECT_EQ(Aircraft(112).AssignedTerminalId, Terminal1);
    EXPECT_EQ(game.Text("EditCellScroller/textSpecialtyPercent"), "100%");
}

TEST(FleetList, SortsFoldsAndLetsTheInfoPageStepThroughItsRows)
{
    TestGame game;
    Fleet().UnlockAircraft(211);
    Fleet().LevelUpAircraftEquipment(Aircraft(112), AircraftEquipmentType::TicketPrice, /*needCost=*/false);
    Schedule().AssignAircraftToScheduleTable(121, Terminal1, 3);
    game.Tap("BtnAircraftSystem");
    EXPECT_EQ(game.Text("TextAircraftAmount"), "4/24");
    game.Tap("GridAircraft/GroupTitle"); // folds the scheduled one away

    const auto expectOrder = [&](const std::vector<int>& ids) {
        Press(game, TutorialUiRef::Find("AirplaneListPlan")->Object());
        EXPECT_FALSE(game.IsShown("btnPreviousAircraft"));
        for (const int id : ids) {
            EXPECT_EQ(game.Text("AircraftInfoPage/Title"), UiUtility::GetText(Aircraft(id).NameIdt()));
            if (id != ids.back())
                game.Tap("btnNextAircraft");
        }
        EXPECT_FALSE(game.IsShown("btnNextAircraft"));
        game.Tap("AircraftInfoPage/BtnClose");
    };
    EXPECT_TRUE(game.IsShown("GridAircraft/_new"));
    expectOrder({211, 112, 111});
    EXPECT_FALSE(game.IsShown("GridAircraft/_new"));
    game.Tap("DropdownSorting");
    game.Tap("Option1");
    expectOrder({112, 211, 111});
    game.Tap("BtnSortingDirection");
    expectOrder({111, 211, 112});

    game.Tap("BtnCollection");
    game.Tap("GridAircraft/Card");
    game.Tap("btnUnlock");
    EXPECT_TRUE(game.IsIn(AppStateId::GachaSystemState));
    EXPECT_FALSE(game.IsOpen(UIPageId::AircraftListPage));
    EXPECT_FALSE(game.IsOpen(UIPageId::AircraftInfoPage));
}

TEST(AircraftInfo, LevelsUpToTheCapsAndThenOffersAStar)
{
    TestGame game;
    game.SetBalance(Gold, 0);
    OpenFirstAircraft(game);
    game.Tap("facilityUpgradeBtn"); // without the order board, missing gold leads nowhere
    EXPECT_EQ(Aircraft(111).Level(), 1);

    game.SetBalance(Gold, 1000);
    for (int tap = 0; tap < 8; ++tap)
        game.Tap("facilityUpgradeBtn");
    EXPECT_EQ(Aircraft(111).PassengerCapacityEquipment.Level, 4);
    EXPECT_EQ(game.Text("aircraftLevelText"), "Lv.<color=#00CD00>9</color>/9");
    EXPECT_FALSE(game.IsShown("facilityUpgradeBtn"));
    game.Tap("AircraftInfoPage/BtnHelp");
    EXPECT_EQ(game.Text("passengerCapacityText"), "14");
    game.Tap("AircraftCultivationGuidePage/BtnClose");

    game.SetBalance(AircraftFragmentNormal, 5);
    game.SetBalance(Widget, 10);
    game.Tap("aircraftFacilityUpgradeBtn/rankUpBtn");
    game.Tap("AircraftStarUpPage/rankUpBtn");
    EXPECT_EQ(Aircraft(111).Rank, 1);
    EXPECT_THAT(game.Text("aircraftLevelText"), HasSubstr("/17"));

    game.Tap("AircraftStarUpPage/rankUpBtn"); // one too many
    EXPECT_TRUE(game.IsOpen(UIPageId::AircraftStarUpPage));
    game.Play(1);
    game.Tap("AircraftStarUpPage/rankUpBtn");
    EXPECT_TRUE(game.IsIn(AppStateId::GachaSystemState));
    EXPECT_FALSE(game.IsOpen(UIPageId::AircraftStarUpPage));
}

TEST(FleetList, MakesWayForALowerSheetAndIsFoundAsItWasLeft)
{
    TestGame game({.BeforeLaunch = [](Host&) { AccountConfig::Instance().InAppReviewPopLevelList.clear(); }});
    game.ReachRating(120);
    game.SetBalance(Gold, 0);
    for (const auto& [button, state] : {std::pair("facilityUpgradeBtn", AppStateId::OrderPageState),
             {"powerAddBtn", AppStateId::Sim_SelectedDevZoneState}}) {
        game.Tap("BtnAircraftSystem");
        game.Tap("BtnCollection");
        AircraftListPage::IfOpen()->JumpToGridYIndex(2);
        game.Step();
        AircraftListPageState::Get().OnBtnClick(Aircraft(111));
        game.Tap(button);
        EXPECT_TRUE(game.IsIn(state));
        for (const UIPageId page : {UIPageId::AircraftInfoPage, UIPageId::AircraftListPage})
            EXPECT_FALSE(game.IsOpen(page)) << button;
        game.Play(1);
        game.PressBack();

        EXPECT_EQ(AircraftListPage::IfOpen()->Tabs->ChosenIndex(), 1);
        EXPECT_EQ(AircraftListPage::IfOpen()->GetGridAircraftProcess(), 2);
        game.Play(1);
        game.Tap("AircraftListPage/BtnClose");
        game.Play(1);
    }
}

TEST(AircraftInfo, StillLeafsThroughTheFleetOnceALowerSheetHasClosedItsList)
{
    TestGame game;
    OpenFirstAircraft(game);
    game.Tap("editScheduleBtn");
    game.Tap("powerAddBtn");
    game.Play(1);
    game.PressBack();

    game.Tap("btnNextAircraft");
    game.Tap("AircraftInfoPage/BtnClose");
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_AircraftListPage));
}

TEST(AircraftInfo, LeadsToTheFlightOfTheAircraftThatItShowsAndBackToIt)
{
    TestGame game;
    Schedule().AssignAircraftToScheduleTable(111, Terminal1, 5);
    Schedule().AssignAircraftToScheduleTable(112, Terminal1, 13);
    Schedule().ApplyCurrentLevelScheduleToArchive();
    OpenFirstAircraft(game);
    game.Tap("btnNextAircraft");
    EXPECT_EQ(game.Text("departureTimeText"), "Departs 13:00");

    game.Tap("flightInfoBtn");
    EXPECT_EQ(SchedulePage().CurrentSelectedRowIndex(), 13);
    game.PressBack();
    EXPECT_EQ(game.Text("departureTimeText"), "Departs 13:00");
}

TEST(AircraftInfo, TakesItsHelpAlongWhenAnotherPageTakesOver)
{
    TestGame game;
    OpenFirstAircraft(game);
    game.Tap("AircraftInfoPage/BtnHelp");

    game.StayInBackground(400);
    game.Play(1);

    EXPECT_TRUE(game.IsOpen(UIPageId::OfflineEarningsPage));
    EXPECT_FALSE(game.IsOpen(UIPageId::AircraftCultivationGuidePage));
}

TEST(AircraftInfo, MissingGoldLeadsToTheOrdersAndLeavingWithoutItToAnOffer)
{
    TestGame game({.BeforeLaunch = [](Host&) { AccountConfig::Instance().InAppReviewPopLevelList.clear(); }});
    game.ReachRating(120);
    game.SetBalance(Gold, 9);
    OpenFirstAircraft(game);
    game.Tap("facilityUpgradeBtn");
    EXPECT_TRUE(game.IsIn(AppStateId::OrderPageState));
    game.Play(1);
    game.PressBack(); // to the list

    game.Tap("GridAircraft/Card");
    game.Tap("AircraftInfoPage/BtnClose");
    game.Tap("AircraftListPage/BtnClose");
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::GoodsItemPopCommomPage); }, 5));
}

TEST(AircraftInfo, ASlowSecondTapOnUpgradeBuysNothingAmongTheOrders)
{
    TestGame game({.Save = "first-map-finished"});
    game.SetBalance(Gold, 0);
    game.SetBalance(Diamond, 100);
    OpenFirstAircraft(game);
    game.Play(1);
    const Rect upgrade = Ui::Find("facilityUpgradeBtn")->Get<UiRect>()->ScreenRect();
    const Vec2 finger = glm::mix(upgrade.Min, upgrade.Max, Vec2(0.8f)); // "One more order" will lie there

    Ui::TapAt(finger);
    game->Step(/*unscaledSeconds=*/1.0f); // the page took long to come up
    game.Play(0.5f);
    Ui::TapAt(finger);
    EXPECT_TRUE(game.IsIn(AppStateId::OrderPageState));
    EXPECT_EQ(game.Diamonds(), 100);

    game.Play(0.5f);
    Ui::TapAt(finger);
    EXPECT_EQ(game.Diamonds(), 0);
}

TEST(AircraftInfo, TheLastStarClosesItsPageButNotALaterOpening)
{
    TestGame game;
    for (const int id : {111, 112}) {
        for (int star = 0; star < 4; ++star)
            Fleet().RankUpAircraft(Aircraft(id), /*needCost=*/false);
    }
    game.SetBalance(AircraftFragmentNormal, 100);
    game.SetBalance(AdvancedWidget, 100);
    OpenFirstAircraft(game);
    game.Tap("BtnRankUp");
    game.Tap("AircraftStarUpPage/rankUpBtn");
    game.PressBack();
    game.Tap("btnNextAircraft");
    game.Tap("BtnRankUp");
    game.Play(1);
    EXPECT_TRUE(game.IsOpen(UIPageId::AircraftStarUpPage));

    game.Tap("AircraftStarUpPage/rankUpBtn");
    game.Play(1);
    EXPECT_EQ(Aircraft(112).Rank, 5);
    EXPECT_FALSE(game.IsOpen(UIPageId::AircraftStarUpPage));
}

TEST(AircraftInfo, ASpecialtyShowsItsBonusAndCostsDiamondsOnce)
{
    TestGame game;
    const int64_t price = AircraftManager::ChangeSpecialtyCost().Num;
    Schedule().AssignAircraftToScheduleTable(112, Terminal1, 3);
    game.SetBalance(Diamond, price - 1);
    OpenFirstAircraft(game);
    game.Tap("editSpecialtyBtn");
    game.Tap("Specialties/Specialty");
    EXPECT_EQ(game.Text("bonusText"), "100%");
    EXPECT_THAT(game.Text("newBonusText"), HasSubstr(">120%"));
    game.Tap("switchSpecialtyBtn");
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));
    game.PressBack();

    game.SetBalance(Diamond, 2 * price);
    game.Tap("switchSpecialtyBtn");
    game.Tap("switchSpecialtyBtn");
    EXPECT_EQ(game.Diamonds(), price);
    EXPECT_EQ(game.Text("specialtyText"), "Beach");
}

TEST(Exchange, TradesFragmentsForWhatIsChosenAndNothingWhileTheCarouselMoves)
{
    TestGame game;
    game.SetBalance(AircraftFragmentRare, 119);
    game.SetBalance(AircraftFragmentEpic, 40);
    const int64_t diamonds = game.Diamonds();
    AppStateMachine::Instance().GoTo(AppStateId::AircraftExchangeState, /*pushToStack=*/true);
    const auto exchangeAndCollect = [&] {
        game.Tap("BtnExchange");
        game.Play(2);
        ASSERT_TRUE(game.IsOpen(UIPageId::RewardsDialogPage));
        game.PressBack();
    };

    exchangeAndCollect();
    EXPECT_TRUE(Fleet().IsAircraftUnlocked(211));
    game.Tap("Grid/ExchangeDiamonds");
    exchangeAndCollect();
    game.Tap("BtnExchange"); // one fragment short
    EXPECT_EQ(game.Text("RareAmount"), "39");

    game.Tap("BtnNext");
    EXPECT_FALSE(game.IsShown("BtnExchange"));
    game.Tap("BtnExchange");
    game.KillAndRestart();

    EXPECT_EQ(Fleet().BAircraftCount(), 1);
    EXPECT_EQ(Fleet().AAircraftCount(), 1);
    EXPECT_EQ(game.Diamonds(), diamonds + 20);
    EXPECT_EQ(game.Balance(AircraftFragmentRare), 39);
    EXPECT_EQ(game.Balance(AircraftFragmentEpic), 0);
}
