#include "app/states/FeaturePageStates.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/AircraftAction.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "platform/host/Clock.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "progression/guides/TutorialManager.h"
#include "progression/guides/TutorialUiRef.h"
#include "records/GameRecord.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "support/Allocations.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gtest/gtest.h>

#include <limits>

using namespace AppLogic;
using enum BattlePassState;
using enum BattlePassRewardType;

namespace {

constexpr int Day = 86400;
const TestGameOptions Finished{.Save = "first-map-finished"};

BattlePassManager& Passes()
{
    return App::Instance().BattlePassManager();
}

BattlePassModel& Pass()
{
    return *Passes().CurrBattlePass();
}

void Skip(TestGame& game, int seconds)
{
    Passes().FastForwardCurrBattlePassTimer(seconds);
    game.Step();
}

/// Serves guests there until the stars stop coming.
size_t FillWithStars(int zoneId)
{
    for (int guest = 0; guest < 500; ++guest)
        Passes().TrySpawnStar(SimManager::Instance().DevZoneControllers().Get(zoneId));
    return Passes().GetBattlePassStars(zoneId).size();
}

} // namespace

TEST(SeasonPass, BuildingTheMilestoneOpensItAndAGuideShowsTheFirstStar)
{
    TestGame game({.IsNewcomer = true});
    game.PlayUntil([] { return TutorialManager::IsGuideCompleted(2); }, 30);
    EXPECT_EQ(Pass().CurrState, Locked);
    EXPECT_EQ(FillWithStars(102), 0);

    SimManager::Instance().DebugUpgradeMode = true;
    SimManager::Instance().TryStartUpgradeDevZone(108);
    SimManager::Instance().DoAccelerateDevZoneUpgrade(108, 1e6f, false);
    ASSERT_TRUE(game.PlayUntil([] { return TutorialUiRef::Find("BattlePassStar"); }, 30));
    game.Play(2);
    game.Tap("startBtn");

    EXPECT_EQ(game.Text("BattlePassEntry/_progressText"), "1/20");
    EXPECT_FALSE(TutorialUiRef::Find("BattlePassStar"));
    EXPECT_TRUE(game.PlayUntil([] { return TutorialManager::IsGuideCompleted(10); }, 1));
}

TEST(SeasonPass, AWholeSeasonIsPlayedByTaps)
{
    TestGame game(Finished);
    ASSERT_EQ(Pass().CurrState, Activation);
    Passes().CurrBattlePassGetExp(20 + 30 + 7);
    game.SetBalance(GameCurrencyType::Diamond, 0);
    game.Tap("_btnSeasonPass");
    EXPECT_EQ(game.Text("upgradeProgressText"), "7/40");
    EXPECT_FALSE(game.IsShown("buyLevelBtn"));

    game.Tap("Rows/rewardBtn_free");
    game.Tap("Rows/rewardBtn_premium");
    EXPECT_EQ(game.Text("textTitle"), "Premium pass");
    game.Phone().PurchaseOutcome = PhoneOutcome::Succeeds;
    game.Tap("battlePassPurchasePopPage/buyButton");
    game.Tap("Rows/rewardBtn_premium");
    game.Step(2);
    game.KillAndRestart();

    EXPECT_EQ(game.Balance(GameCurrencyType::Gold), 100);
    EXPECT_EQ(game.Diamonds(), 20);
    for (const auto& [track, level] : {std::pair(Free, 1), {Premium, 1}, {Luxury, 1}, {Free, 3}})
        EXPECT_FALSE(Passes().TryClaimCurrBattlePassReward(track, level));
    EXPECT_EQ(Passes().GetCurrBattlePassClaimableRewardCount(), 2);

    Skip(game, 26 * Day);
    EXPECT_EQ(game.Text("BattlePassEntry/_progressText"), "2/60");
    game.Tap("_btnSeasonPass");
    game.SetBalance(GameCurrencyType::Diamond, 30);
    game.Tap("buyLevelBtn");
    game.Tap("battlePassLevelUpPopPage/buyButton");
    game.Tap("battlePassLevelUpPopPage/buyButton");
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));
    game.KillAndRestart();
    EXPECT_EQ(std::tuple(Pass().Level, Pass().CurrExp, game.Diamonds()), std::tuple(3, 7, 0));

    game.Tap("_btnSeasonPass");
    AppStateMachine::Instance().GoTo(AppStateId::SettingPageState, /*pushToStack=*/true);
    Skip(game, 2 * Day);
    game.Play(0.5f);
    game.PressBack();
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(std::tuple(Pass().CurrState, Pass().Level, Pass().HasUnlockedPremium), std::tuple(Cooling, 0, false));

    Skip(game, 3600);
    Passes().TryCurrBattlePassLevelUp(1);
    EXPECT_TRUE(Passes().TryClaimCurrBattlePassReward(Free, 1));
}

TEST(SeasonPass, ThePageLeavesWithTheSeasonAndSellsNoLevelOfTheNext)
{
    TestGame game(Finished);
    game.SetBalance(GameCurrencyType::Diamond, 500);
    game.Tap("_btnSeasonPass");
    Skip(game, static_cast<int>(Passes().GetCurrStateRemainingTime()) - 60);
    EXPECT_TRUE(game.PlayUntil([&] { return game.Text("BattlePassPage/_timeLeft") == "50s"; }, 12));
    EXPECT_FALSE(game.IsShown("buyLevelBtn"));
    game.Play(51);
    game.Tap("buyLevelBtn");

    Skip(game, 2 * Day);
    Passes().TryLevelUpCurrBattlePassUseDiamond();
    game.Play(1);
    EXPECT_FALSE(game.IsOpen(UIPageId::BattlePassPage));
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_EQ(std::tuple(Pass().CurrState, Pass().Level, game.Diamonds()), std::tuple(Cooling, 0, 500));
}

TEST(SeasonPass, LuxuryIsSoldOnceAndLastsToTheEndOfItsSeason)
{
    TestGame game(Finished);
    for (int attempt = 0; attempt < 2; ++attempt) {
        game.Phone().PurchaseOutcome = PhoneOutcome::Succeeds;
        Passes().StartPurchaseBattlePass(Luxury);
        game.Play(1);
        game.KillAndRestart();
    }
    EXPECT_EQ(Pass().Level, 10);

    Passes().TryCurrBattlePassLevelUp(15);
    game.SetBalance(GameCurrencyType::Diamond, 30);
    EXPECT_FALSE(Passes().TryLevelUpCurrBattlePassUseDiamond());
    EXPECT_EQ(game.Diamonds(), 30);
    for (const auto& [track, level] : {std::pair(Free, 4), {Luxury, 20}}) { // minutes of cash, an aircraft
        EXPECT_TRUE(Passes().TryClaimCurrBattlePassReward(track, level));
        game.Tap("RewardsDialogPage/BtnConfirm");
        game.Play(1);
    }
    EXPECT_TRUE(game.App().AircraftManager().IsAircraftUnlocked(421));

    Skip(game, 28 * Day);
    EXPECT_FALSE(Pass().HasUnlockedLuxury);
    Passes().CurrBattlePassGetExp(20); // stars that were still lying about
    EXPECT_FALSE(Passes().TryClaimCurrBattlePassReward(Free, 1));
    Skip(game, 3600);
    EXPECT_TRUE(Passes().TryClaimCurrBattlePassReward(Free, 1));
}

TEST(SeasonPass, AFullOneOffersNeitherStarsNorLevels)
{
    TestGame game(Finished);
    game.SetBalance(GameCurrencyType::AdTicket, 1);
    Pass().Level = Pass().LevelCap - 1;
    game.Play(2);
    game.Tap("ExtraBattlePassStar/btn");
    Passes().TryCurrBattlePassLevelUp(1);
    game.Tap("adEventBtn");
    EXPECT_EQ(game.Balance(GameCurrencyType::AdTicket), 1);
    game.Play(2);
    EXPECT_FALSE(game.IsShown("ExtraBattlePassStar/btn"));

    game.Tap("_btnSeasonPass");
    game.Tap("luxuryTitleBtn");
    EXPECT_FALSE(game.IsShown("_luxuryOnly"));
    game.PressBack();

    Pass().Level = Pass().LevelCap - 1;
    Skip(game, 26 * Day);
    game.SetBalance(GameCurrencyType::Diamond, Pass().DiamondRequired());
    game.Tap("buyLevelBtn");
    game.Tap("battlePassLevelUpPopPage/buyButton");
    EXPECT_TRUE(Pass().IsMaxLevel());
    EXPECT_FALSE(game.IsShown("battlePassLevelUpPopPage") || game.IsShown("buyLevelBtn"));
}

TEST(SeasonPass, ItWaitsOnItsOwnMapAndCatchesUpInOneGo)
{
    TestGame game(Finished);
    FillWithStars(108);
    game.Phone().OnQuestion = [](PhoneTopic) { }; // the store takes its time
    Passes().StartPurchaseBattlePass(Luxury);
    game.SwitchMap(2);
    game.Phone().Decide(PhoneOutcome::Succeeds);
    game.Step(3);
    const BattlePassModel& first = Passes().BattlePassDict().at(1);
    EXPECT_EQ(std::tuple(first.Level, first.HasUnlockedLuxury, first.HasUnlockedPremium), std::tuple(10, true, false));
    EXPECT_EQ(Passes().GetCurrBattlePassLevel(), 0);
    EXPECT_TRUE(Passes().GetBattlePassStars(108).empty());

    game.PassDays(40);
    EXPECT_EQ(first.CurrState, Activation);
    std::vector<BattlePassState> phases;
    const Subscription listener = MessageSystem::Subscribe<CurrBattlePassStateChangeEvent>(
        [&](const CurrBattlePassStateChangeEvent& change) { phases.push_back(change.NewBattlePassState); });
    game.SwitchMap(1);

    EXPECT_EQ(phases, std::vector({Settlement, Cooling, Activation}));
    EXPECT_EQ(first.Level, 0);
    EXPECT_GT(Passes().GetCurrStateRemainingTime(), 26 * Day - 60);
}

TEST(SeasonPass, RoomsAndFlightsDropStarsUpToTheLimitAndTheBoostPicksThemUp)
{
    TestGame game(Finished);
    Passes().DespawnAllStar();
    EXPECT_EQ(FillWithStars(103), 0) << "it has no rate";
    EXPECT_EQ(FillWithStars(108), 3);
    for (const Ref<BattlePassStar>& star : Passes().GetBattlePassStars(108)) {
        const auto isNear = [&](const Ref<BattlePassStar>& other) {
            return glm::distance(Vec2(star->Object().LocalPosition()), Vec2(other->Object().LocalPosition())) < 95;
        };
        EXPECT_EQ(std::ranges::count_if(Passes().GetBattlePassStars(108), isNear), 1) << "none covers another";
    }
    EXPECT_EQ(CountAllocations([] { FillWithStars(108); }), 0);
    Passes().GetBattlePassStars(108).back()->startBtn->Press();
    Passes().GetAdBuff();
    EXPECT_EQ(FillWithStars(108), 4);

    auto& terminal = dynamic_cast<AirportTerminalZone&>(SimManager::Instance().DevZoneControllers().Get(109));
    AircraftAction flight(terminal, 0, *game.App().AircraftManager().GetAircraftModel(111));
    flight.BoardingPassengerNumber = 25;
    Passes().TrySpawnStar(flight);
    EXPECT_NEAR(Passes().GetBattlePassStars(109).size(), 3, 1);
    flight.BoardingPassengerNumber = 500;
    Passes().TrySpawnStar(flight);
    EXPECT_EQ(Passes().GetBattlePassStars(109).size(), 3);

    game.Play(2.1f);
    EXPECT_EQ(Pass().CurrExp, 8);
    EXPECT_TRUE(Passes().GetBattlePassStars(109).empty());
}

TEST(SeasonPass, ThePageOpensNearTheFirstRewardAndPinsAMilestone)
{
    TestGame game(Finished);
    Passes().TryCurrBattlePassLevelUp(12);
    for (int level = 1; level <= 8; ++level)
        Passes().TryClaimCurrBattlePassReward(Free, level);
    game.Tap("RewardsDialogPage/BtnConfirm"); // for the fourth level's cash
    game.Tap("_btnSeasonPass");
    game.Play(1);
    EXPECT_EQ(Ui::Find("BattlePassPage/Rows")->Get<VirtualGrid>()->IndexAtPosition(), 6);
    EXPECT_FALSE(TutorialUiRef::Find("BattlePassFreeReward1"));
    EXPECT_EQ(game.Text("extraRewardArea/Stop/_value"), "10");

    game.Tap("extraRewardArea/rewardBtn_free");
    game.Play(1);
    EXPECT_EQ(game.Text("extraRewardArea/Stop/_value"), "15");
    EXPECT_EQ(Ui::Find("_btnSeasonPass")->Get<UiRect>()->Position().x, -300) << "the claim must not bring it back";

    game.Tap("BtnHelp");
    game.PressBack();
    EXPECT_TRUE(game.IsOpen(UIPageId::BattlePassPage));
}

TEST(SeasonPass, ADamagedRecordIsMendedAndNoneIsLost)
{
    TestGame game(Finished);
    GameRecord loaded;
    loaded.BattlePassSystemRecord.BattlePassRecordDict = {
        {1, {99, -5, std::numeric_limits<double>::quiet_NaN(), BattlePassState(17)}}, {77, {.Level = 3}}};
    const auto saveOf = [&](bool isSwitchedOn) {
        SimConfig::Instance().EnableBattlePassSystem = isSwitchedOn;
        BattlePassManager passes;
        GameRecord saved;
        passes.Load(loaded);
        passes.Init();
        passes.Save(saved);
        return saved.BattlePassSystemRecord.BattlePassRecordDict;
    };

    EXPECT_EQ(saveOf(false).at(1).Level, 99);
    const auto saved = saveOf(true);
    EXPECT_EQ(
        std::tuple(saved.at(1).Level, saved.at(1).CurrExp, saved.at(1).CurrState), std::tuple(20, 0, Uninitialized));
    EXPECT_TRUE(std::isfinite(saved.at(1).ActivationTimestamp));
    EXPECT_EQ(saved.at(77).Level, 3);

    for (int i = 0; i < 2; ++i)
        Passes().CurrBattlePassGetExp(std::numeric_limits<int>::max());
    EXPECT_EQ(Pass().CurrExp, std::numeric_limits<int>::max());
}
