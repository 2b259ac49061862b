#include "fleet/flights/FlightScheduleManager.h"
#include "orders/board/OrderManager.h"
#include "orders/board/OrderResourceBubble.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/Airport.h"
#include "sim/camera/SimMainCamera.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum GameCurrencyType;
using testing::ElementsAre;

namespace {

constexpr int Terminal = 109, UnbuiltTerminal = 110, StoreKeeper = 4;

class OrderResources : public testing::Test {
protected:
    OrderManager& Orders() { return Game.App().OrderManager(); }

    std::vector<int64_t> Stored(int terminalId = Terminal)
    {
        std::vector<int64_t> amounts;
        for (const GameCurrencyType type : {OrderResource1, OrderResource2, OrderResource3, OrderResource4})
            amounts.push_back(Orders().GetTerminalStoredCurrency(terminalId, type));
        return amounts;
    }

    /// The bubble of the first terminal's first resource, with the camera on it.
    SceneObject& LookAtBubble()
    {
        SceneObject& bubble = TutorialUiRef::Find("OrderBubble")->Object();
        Airport::TheSim().MainCamera->FocusCameraOnPosition(bubble.Position(), 16);
        Game.Play(2);
        return bubble;
    }

    TestGame Game;
};

} // namespace

TEST_F(OrderResources, ABuiltTerminalStoresTheUnlockedKindsUpToItsLimit)
{
    Orders().SpawnOrderResource(Terminal, 10);
    Game.ReachRating(8);
    Orders().SpawnOrderResource(UnbuiltTerminal, 10);
    Orders().SpawnOrderResource(Airport::CheckIn, 10);
    Orders().SpawnOrderResource(Terminal, 9);
    EXPECT_THAT(Stored(), ElementsAre(5, 4, 0, 0));
    EXPECT_THAT(Stored(UnbuiltTerminal), testing::Each(0));

    Game.ReachRating(41);
    Game.SwitchMap(2);
    Orders().SpawnOrderResource(Terminal, 8); // not of this map
    Orders().SpawnOrderResource(/*mapId=*/1, Terminal, 120);
    Game.SwitchMap(1);
    Airport::RestartSoon(Game);
    EXPECT_THAT(Stored(), ElementsAre(40, 40, 30, 0));
}

TEST_F(OrderResources, CollectedResourcesFlyAndTheEmptyBubbleShrinksAway)
{
    Game.SetBalance(OrderResource1, 0);
    Game.SetBalance(OrderResource2, 0);
    Game.ReachRating(8);
    const SceneObject& bubble = LookAtBubble();
    EXPECT_EQ(bubble.LocalScale(), Vec3(0));
    Orders().SpawnOrderResource(Terminal, 14);
    Game.Play(2);
    EXPECT_EQ(Game.Text("textNumber"), "7");
    const Airport::Heard<AccountManager::CurrencyChangedEvent> changes;
    const auto hasLanded = [&] {
        return std::ranges::count(changes, OrderResource1, &AccountManager::CurrencyChangedEvent::Type) == 1;
    };

    Game.Tap("OrderResourceBubble/btnClick");

    EXPECT_EQ(Game.Balance(OrderResource1), 7);
    EXPECT_THAT(Stored(), ElementsAre(0, 7, 0, 0));
    EXPECT_EQ(Game.Text("ReadyHint/TextHint"), "Ready to deliver");
    EXPECT_FALSE(hasLanded());
    EXPECT_TRUE(Game.PlayUntil(hasLanded, 3));
    EXPECT_EQ(bubble.LocalScale(), Vec3(0));
}

TEST_F(OrderResources, AFullStoreRoomLeavesTheRestUntilItsKeeperIsHired)
{
    Game.ReachRating(8);
    Game.SetBalance(OrderResource1, 55);
    Orders().SpawnOrderResource(Terminal, 40);
    LookAtBubble();

    Game.Tap("OrderResourceBubble/btnClick");
    EXPECT_EQ(Game.Text("textNumber"), "15");
    Game.Tap("OrderResourceBubble/btnClick");
    Game.Play(0.5f);
    EXPECT_EQ(Game.Text("HintToastPage"), "The store room is full");
    EXPECT_EQ(Game.Balance(OrderResource1), 60);

    Game.Account().AddEmployeeBuff(StoreKeeper);
    Game.Tap("OrderResourceBubble/btnClick");
    EXPECT_EQ(Game.Balance(OrderResource1), 75);
}

TEST_F(OrderResources, FlightsLeaveTheirCargoAlsoWhileThePlayerIsAway)
{
    Game.ReachRating(8);
    FlightScheduleManager& flights = Game.App().FlightScheduleManager();
    ASSERT_TRUE(flights.AssignAircraftToScheduleTable(111, Terminal, flights.NextShiftIndex()));
    flights.ApplyCurrentLevelScheduleToArchive();

    Game.Play(100);
    EXPECT_THAT(Stored(), ElementsAre(4, 4, 0, 0));

    Game.StayInBackground(7200); // sixty periods, and one shift in twenty-four
    ASSERT_TRUE(Game.PlayUntil([&] { return Game.IsOpen(UIPageId::OfflineEarningsPage); }, 3));
    Game.PressBack();
    Airport::TheSim().SettlementOfflineEarnings(2, Game.App().Object()); // as a video that ends late would
    EXPECT_THAT(Stored(), ElementsAre(5, 5, 0, 0));
}
