#include "crowd/ai/CrowdActorAi_EntranceRange.h"
#include "fleet/Flights.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "liveops/turntable/TurntableWheel.h"
#include "orders/board/OrderManager.h"
#include "orders/board/OrderResourceBubble.h"
#include "platform/graphics/Camera.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Finger.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/litter/TrashObject.h"
#include "support/TestHostUi.h"

using namespace Airport;
using enum GameCurrencyType;

namespace {

constexpr int BayCheckIn = 202, BayTerminal = 209;

class SecondAirport : public testing::Test {
protected:
    void LookAt(const Component& thing)
    {
        TheSim().MainCamera->FocusCameraOnPosition(thing.Object().Position(), 16);
        Game.Play(2);
    }

    void BackToTheMap()
    {
        for (int page = 0; page < 3 && !Game.IsIn(AppStateId::Sim_MainPageState); ++page) {
            Game.Play(1);
            Game.PressBack();
        }
        Game.Play(1);
    }

    /// What belongs to the present map alone and doesn't change by itself.
    std::map<std::string, int> Progress()
    {
        const BattlePassModel& pass = *Game.App().BattlePassManager().CurrBattlePass();
        const OrderManager& orders = Game.App().OrderManager();
        const ChapterModel& chapter = *Game.App().ChapterTaskManager().CurrChapterModel();
        std::map<std::string, int> figures{{"pass", pass.Id}, {"pass exp", pass.CurrExp},
            {"order", orders.FindSlot(1)->Order->OrderId}, {"order exp", orders.CurrentRatingExp()},
            {"chapter", chapter.Id()}, {"claimed tasks", chapter.CountTasks(ChapterTaskPhase::Complete)}};
        for (const DevZoneModel* zone : TheSim().DevZoneModels().List()) {
            figures["zone " + std::to_string(zone->Id())] = zone->Level();
            for (const FacilityModel* facility : zone->FacilityModelList())
                figures["facility " + std::to_string(facility->Id())] = facility->Level();
        }
        return figures;
    }

    void HireTheVisitingManager()
    {
        Game.SetBalance(Diamond, 200);
        Game.Tap("ManagerTip/_mainBtn");
        Game.Play(1.5f);
        Game.Tap("EmployeeActorBubble/rectBubble");
        Game.Tap("_btnHire");
        Game.Play(1);
        EXPECT_EQ(TheSim().GetMaxOfflineTime(), 4 * 3600);
        Game.PressBack(); // the dialog that shows him
    }

    void ReturnALostItem()
    {
        const LostFoundManager& lostFound = Game.App().LostFoundManager();
        ASSERT_TRUE(Game.PlayUntil(
            [&] { return lostFound.CurrentState() == LostFoundSystemState::WaitingForPlayerClick; }, 400));
        Game.Tap("LostFoundTip/_mainBtn");
        Game.Play(2);
        Game.Tap("_transNotStartRoot");
        Game.Tap("_btnAccept");
        const auto& item = *Game->Scenes().First<LostFoundItemActor>(Inactive::No);
        LookAt(item);
        Ui::TapAt(Vec2(Camera::Main()->WorldToScreen(item.Object().Position() + Vec3(0, 0.6f, 0))));
        Game.Play(0.5f);
        const int64_t cash = Game.Cash();
        ASSERT_TRUE(Ui::Press("LostFoundPage/BtnClose"));
        EXPECT_GT(Game.Cash(), cash);
    }

    void SweepUpLitter()
    {
        const auto& pieces = Game.App().SimInteractablePropManager().TrashModels();
        ASSERT_TRUE(Game.PlayUntil([&] { return !pieces.empty(); }, 200));
        const size_t count = pieces.size();
        LookAt(*pieces.front());
        const int64_t cash = Game.Cash();
        ASSERT_TRUE(std::ranges::any_of(Finger::FindAll("TrashBubble/_mainBtn"), [](SceneObject* bubble) {
            return Ui::Press(*bubble);
        })) << "stars cover them all";
        EXPECT_GT(Game.Cash(), cash);
        EXPECT_TRUE(Game.PlayUntil([&] { return pieces.size() < count; }, 4));
    }

    void SpinTheWheel()
    {
        const TurntableManager& wheel = Game.App().TurntableManager();
        LookAt(*Game->Scenes().First<TurntableWheel>());
        Game.Tap("_btnWheel");
        Game.Tap("_btnFreeUse");
        Game.Play(6);
        EXPECT_EQ(wheel.GetTurntableWheelCount(), 1);
    }

    void ClaimAQuest()
    {
        const ChapterModel& chapter = *Game.App().ChapterTaskManager().CurrChapterModel();
        EXPECT_EQ(chapter.Id(), 201);
        Game.Tap("_btnQuests");
        Game.Tap("_btnCollect");
        EXPECT_EQ(chapter.CountTasks(ChapterTaskPhase::Complete), 1);
    }

    void DeliverWhatFlightsBring()
    {
        OrderManager& orders = Game.App().OrderManager();
        Game.SetBalance(OrderResource1, 0);
        ASSERT_TRUE(
            Game.PlayUntil([&] { return orders.GetTerminalStoredCurrency(BayTerminal, OrderResource1) > 0; }, 200));
        LookAt(*Zone(BayTerminal).Controller());
        for (const auto* bubble : Game->Scenes().All<OrderResourceBubble>(Inactive::No))
            Ui::Press(*bubble->Object().FirstBelowNamed("btnClick"));
        EXPECT_GT(Game.Balance(OrderResource1), 0);

        for (const GameCurrencyNum& cost : orders.FindSlot(1)->Order->Costs)
            Game.SetBalance(cost.Type, cost.Num);
        const int64_t gold = Game.Balance(Gold);
        Game.Tap("BtnOrderSystem");
        Game.Tap("_btnDeliver");
        EXPECT_GT(Game.Balance(Gold), gold);
        EXPECT_GT(orders.CurrentRatingExp(), 0);
    }

    void PickUpAStar()
    {
        BattlePassManager& passes = Game.App().BattlePassManager();
        ASSERT_TRUE(Game.PlayUntil([&] { return !passes.GetBattlePassStars(BayCheckIn).empty(); }, 600));
        const BattlePassStar& star = *passes.GetBattlePassStars(BayCheckIn).back();
        LookAt(star);
        ASSERT_TRUE(Ui::Press(star.startBtn->Object()));
        EXPECT_EQ(passes.CurrBattlePass()->Id, 2);
        EXPECT_GT(passes.CurrBattlePass()->CurrExp, 0);
    }

    TestGame Game{{.Save = "first-map-finished"}};
};

} // namespace

TEST_F(SecondAirport, HasAllThatTheFirstHasAndLeavesItAsItWas)
{
    Game.Play(3);
    const auto firstAirport = Progress();
    const int64_t firstCash = Game.Cash();

    Game.SwitchMap(2);
    EXPECT_LT(Game.Cash(), firstCash);
    BuyEverything(Game);
    ASSERT_TRUE(TheSchedule().AssignAircraftToScheduleTable(111, BayTerminal, (TheSim().SimTimeHour() + 2) % 24));
    TheSchedule().ApplyCurrentLevelScheduleToArchive();
    RestartSoon(Game); // past the pop-ups of the new stars

    ASSERT_NO_FATAL_FAILURE(DeliverWhatFlightsBring());
    BackToTheMap();
    ASSERT_NO_FATAL_FAILURE(ClaimAQuest());
    BackToTheMap();
    ASSERT_NO_FATAL_FAILURE(HireTheVisitingManager());
    ASSERT_NO_FATAL_FAILURE(SpinTheWheel());
    BackToTheMap();
    ASSERT_NO_FATAL_FAILURE(ReturnALostItem());
    ASSERT_NO_FATAL_FAILURE(SweepUpLitter());
    ASSERT_NO_FATAL_FAILURE(PickUpAStar());
    const auto secondAirport = Progress();

    Game.SetBalance(GameCurrencyType::Cash, 0);
    Game.SwitchMap(1);
    RestartSoon(Game);
    EXPECT_EQ(Progress(), firstAirport);
    EXPECT_GE(Game.Cash(), firstCash);

    Game.SwitchMap(2);
    EXPECT_EQ(Progress(), secondAirport);
}

TEST(SeashellBay, HasAZoneThatWaitsForAnotherAPriceInDiamondsAndGuestsWithTwoWishes)
{
    constexpr int Huts = 206, ChangingHut = 20601, FamilyHut = 20602, Lounge = 212, Sofa = 21201;
    TestGame game;
    game.ReachRating(150);
    game.SwitchMap(2);
    const auto raise = [&](SimObjectModel& model, int level) {
        while (model.Level() < level) {
            Buy(game, model);
            game.SetBalance(Diamond, 1000); // to end the work at once
            if (model.OwnerDevZoneModel().IsUpgrading())
                TheSim().CompleteDevZoneUpgradeAtOnce(model.Id());
        }
    };
    raise(Zone(205), 10); // power
    raise(FacilityOf(20501), 10);

    EXPECT_EQ(Zone(211).CurrentState(), DevZoneState::Inactive);
    raise(Zone(210), 1);
    EXPECT_EQ(Zone(211).CurrentState(), DevZoneState::Unbuilt);

    raise(Zone(Lounge), 2);
    const int64_t cash = game.Cash();
    game.SetBalance(Diamond, 19);
    EXPECT_FALSE(TheSim().TryUpgradeSimObject(FacilityOf(Sofa)));
    game.SetBalance(Diamond, 21);
    EXPECT_TRUE(TheSim().TryUpgradeSimObject(FacilityOf(Sofa)));
    EXPECT_EQ(game.Diamonds(), 1);
    EXPECT_EQ(game.Cash(), cash);

    raise(Zone(Huts), 4);
    EXPECT_EQ(Zone(Huts).CurrentSatisfaction(), SatisfactionType::Angry);
    raise(FacilityOf(ChangingHut), 4);
    EXPECT_EQ(Zone(Huts).CurrentSatisfaction(), SatisfactionType::Passed);
    raise(FacilityOf(FamilyHut), 2);
    EXPECT_EQ(Zone(Huts).CurrentSatisfaction(), SatisfactionType::Satisfied);
}

TEST(SeashellBay, GuestsAlsoComeOnFootPauseAtDoorAndViewAndTakeTheirRucksacksToTheIsland)
{
    TestGame game;
    game.ReachRating(150);
    game.SwitchMap(2);
    BuyEverything(game);
    int cameOnFoot = 0;
    Zone(201).Controller()->Object().Child("OnFoot")->Get<CrowdSpawner>()->OnSpawnEvent = [&](CrowdActor&) {
        ++cameOnFoot;
    };
    const auto somebody = [](auto holds) { return [=] { return std::ranges::any_of(Passengers(), holds); }; };
    const auto pauses = [](const CrowdActor* guest) {
        return dynamic_cast<CrowdActorAi_EntranceRange*>(guest->Ai()) && !guest->IsMoving();
    };
    const auto isOnTheIsland = [](const CrowdActor* guest) { return guest->ShowPosition().x < 25; };

    EXPECT_TRUE(game.PlayUntil(somebody([&](const CrowdActor* it) { return pauses(it) && !isOnTheIsland(it); })));
    EXPECT_TRUE(game.PlayUntil(somebody([&](const CrowdActor* it) {
        return pauses(it) && isOnTheIsland(it) && it->LuggageState() == CrowdActorLuggageState::Back;
    }),
        200));
    EXPECT_TRUE(game.PlayUntil([&] { return cameOnFoot > 0; }, 400));
}
