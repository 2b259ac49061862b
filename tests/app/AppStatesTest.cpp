#include "app/states/FeaturePageStates.h"
#include "app/states/MainPageState.h"
#include "app/states/SelectedDevZoneState.h"
#include "app/states/SimLevelSwitchState.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/DevZoneModel.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

constexpr int CheckInHall = 102, FoodCourt = 106;

void Select(TestGame& game, int zoneId)
{
    game.App().SimManager().SelectDevZone(zoneId);
    game.Play(1);
}

bool IsCameraHeld(TestGame& game)
{
    return game.App().SimManager().MainCamera->DisableMoves();
}

} // namespace

TEST(AppStates, APageLeadsBackToTheMainPageWhereIdlingStartsAnew)
{
    TestGame game;
    game.Play(2);
    ASSERT_TRUE(game.IsIn(AppStateId::Sim_MainPageVudaState));

    game.Tap("_btnSetting");
    game.Play(1);
    EXPECT_TRUE(game.IsOpen(UIPageId::SettingPage));
    game.PressBack();

    EXPECT_FALSE(game.IsOpen(UIPageId::SettingPage));
    game.Play(1.8f);
    EXPECT_EQ(AppStateMachine::Instance().LastActiveState(), &MainPageState::Get());
    game.Play(0.4f);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageVudaState));
}

TEST(AppStates, ALockedFeatureRefusesAndNamesItsRating)
{
    TestGame game;

    MainPageState::Get().OnBtnRankClick();
    MainPageState::Get().OnBtnOrderClick();
    game.Play(0.5f);

    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_THAT(game.Text("HintToastPage/DescriptionText"), testing::HasSubstr("8"));
    EXPECT_THROW(AppStateMachine::Instance().GoTo(AppStateId::OrderPageState, true), std::logic_error);
}

TEST(AppStates, AZoneWaitsBelowTheShopWithTheCameraHeld)
{
    TestGame game;
    Select(game, CheckInHall);

    SelectedDevZoneState::Get().OnCurrencyRequirementGoTo(GameCurrencyType::Cash);
    game.Play(1);
    EXPECT_TRUE(game.IsOpen(UIPageId::ShopPage) && game.IsOpen(UIPageId::DevZoneOperatePage));
    game.PressBack();
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_SelectedDevZoneState) && IsCameraHeld(game));

    Select(game, FoodCourt);
    EXPECT_TRUE(game.IsOpen(UIPageId::DevZoneBuildPage));
    EXPECT_FALSE(game.IsOpen(UIPageId::DevZoneOperatePage));

    // Dropping the stack closes what waited on it.
    SelectedDevZoneState::Get().OnCurrencyRequirementGoTo(GameCurrencyType::Diamond);
    AppStateMachine::Instance().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
    game.Play(2);
    EXPECT_FALSE(game.IsOpen(UIPageId::DevZoneBuildPage) || game.IsOpen(UIPageId::ShopPage) || IsCameraHeld(game));
}

TEST(AppStates, AZoneChosenFromTheShopTakesThePlaceOfTheOneThatWaitedBelowIt)
{
    TestGame game;
    Select(game, CheckInHall);
    for (int visit = 0; visit < 2; ++visit) {
        SelectedDevZoneState::Get().OnCurrencyRequirementGoTo(GameCurrencyType::Cash);
        game.Tap("powerAddBtn");
    }

    game.PressBack();
    game.Play(2);

    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_FALSE(IsCameraHeld(game));
}

TEST(AppStates, TheMapSwitchLandsOnTheMainPageWithThatMapsCashAndPower)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Cash, 5000);
    const auto switchTo = [&](int mapId) {
        AppStateMachine::Instance().GoTo(
            AppStateId::SimLevelSwitchState, /*pushToStack=*/false, SimLevelSwitchState::StateParam::New(mapId));
        game.FinishLaunch();
    };

    Select(game, CheckInHall);
    switchTo(2);
    EXPECT_EQ(game.App().SimManager().TargetLevelId(), 2);
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(game.Cash(), 20'000);
    const SimManager& sim = game.App().SimManager();
    EXPECT_EQ(game.Text("powerCostText"), std::to_string(sim.TotalElectricityConsumptionCache()));
    EXPECT_EQ(game.Text("powerGeneratedText"), std::to_string(sim.TotalPowerGenerationCache()));

    switchTo(1);
    EXPECT_GE(game.Cash(), 5000);
}
