#include "config/TableManager.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/board/OrderManager.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "records/GameRecord.h"
#include "records/codec/RecordCodec.h"
#include "sim/Airport.h"
#include "support/PhoneCalls.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using enum GameCurrencyType;
using enum OrderSlotPhase;
using testing::ElementsAre;

namespace {

class OrderBoard : public testing::Test {
protected:
    OrderManager& Orders() { return Game.App().OrderManager(); }
    const OrderSlotModel& Slot(int id) { return *Orders().FindSlot(id); }

    OrderSystemRecord Saved()
    {
        GameRecord record;
        Orders().Save(record);
        return record.OrderSystemRecord;
    }

    /// Pays for the order with a gift.
    void SendOff(int slotId)
    {
        for (const GameCurrencyNum& cost : Slot(slotId).Order->Costs)
            Game.SetBalance(cost.Type, cost.Num);
        Orders().TryDeliver(slotId);
    }

    void DeliverAndWait()
    {
        SendOff(1);
        AppTimeUtil::SetTimeStartUp(AppTimeUtil::GetNow() + Slot(1).SecondsLeft());
        ASSERT_TRUE(Game.PlayUntil([&] { return Slot(1).Phase == Waiting; }, 1));
    }

    void EarnAVideoOrder()
    {
        Game.ReachRating(8);
        Game.SetBalance(AdTicket, 0);
        for (int delivery = 0; delivery < 4; ++delivery) {
            ASSERT_FALSE(Slot(1).IsAdsOrder);
            DeliverAndWait();
        }
        ASSERT_TRUE(Slot(1).NeedsVideo);
        Game.Play(3); // the stars have landed
    }

    TestGame Game;
};

} // namespace

TEST_F(OrderBoard, ADeliveryPaysAtOnceOutlastsAKillAndMakesRoomWhenItArrives)
{
    Game.PassDays(2);
    EXPECT_FALSE(Game.IsShown("BtnOrderSystem") || Game.HasRedDot(400));
    Game.ReachRating(8);
    EXPECT_EQ(Slot(1).Order->OrderId, 11);
    EXPECT_EQ(Slot(2).Order->OrderId, 12);
    EXPECT_TRUE(Game.HasRedDot(400));
    const int64_t gold = Game.Balance(Gold);
    const Airport::Heard<OrderDeliveredEvent> deliveries;

    Game.Tap("BtnOrderSystem");
    Game.Tap("_btnDeliver");
    Orders().TryDeliver(1);
    EXPECT_EQ(deliveries.size(), 1);
    EXPECT_EQ(Game.Text("_ratingExp"), "6/12");
    Airport::RestartSoon(Game, 30);

    EXPECT_EQ(Game.Balance(OrderResource1), 0);
    EXPECT_EQ(Game.Balance(Gold), gold + 30);
    EXPECT_EQ(Slot(1).Phase, Delivering);
    EXPECT_NEAR(Slot(1).SecondsLeft(), 25, 5);
    Game.Play(31);
    EXPECT_EQ(Slot(1).Order->OrderId, 13);
    EXPECT_EQ(Game.Balance(Gold), gold + 30);
}

TEST_F(OrderBoard, ANewOrderIsAnnouncedAtTheBoardsButton)
{
    Game.ReachRating(8);
    Orders().TryDeliver(1);
    ASSERT_TRUE(Game.PlayUntil([&] { return Slot(1).SecondsLeft() < 1; }, 60));
    EXPECT_FALSE(Game.IsShown("NewOrderHint/RectBubble"));

    EXPECT_TRUE(Game.PlayUntil([&] { return Game.IsShown("NewOrderHint/RectBubble"); }, 2));
}

TEST_F(OrderBoard, WhatIsMissingCanBeBought)
{
    Game.SetBalance(OrderResource1, 2);
    Game.SetBalance(OrderResource2, 0);
    Game.SetBalance(Diamond, 10);
    Game.ReachRating(8);
    EXPECT_FALSE(Game.HasRedDot(400));

    Game.Tap("BtnOrderSystem");
    Game.Play(1);
    const Rect deliver = Ui::Find("_btnShort")->Get<UiRect>()->ScreenRect();
    const Vec2 finger = glm::mix(deliver.Min, deliver.Max, Vec2(0.5f, 0.1f)); // "Get it now" will lie there
    Ui::TapAt(finger);
    EXPECT_EQ(Slot(1).Phase, Waiting);
    Game.Play(0.5f);
    Ui::TapAt(finger);
    EXPECT_EQ(Game.Diamonds(), 10);
    Game.Tap("QuickOrderResourcesPage/_btnBuy");

    EXPECT_EQ(Game.Diamonds(), 6);
    EXPECT_TRUE(Game.HasRedDot(400));
    Game.Tap("_btnDeliver");
    EXPECT_FALSE(Game.HasRedDot(400));
}

TEST_F(OrderBoard, ItsStarsCountOnEveryMapAndOpenZones)
{
    const auto isCoffeeOpen = [] { return Airport::Zone(Airport::Coffee).MeetNextLevelUnlockCondition(); };
    Game.ReachRating(11);
    const PhoneCalls phone(Game.Phone());
    DeliverAndWait();
    EXPECT_FALSE(isCoffeeOpen());

    DeliverAndWait();
    EXPECT_TRUE(Game.IsOpen(UIPageId::GlobalRatingUpPage));
    EXPECT_TRUE(Game.PlayUntil(isCoffeeOpen, 3));
    EXPECT_THAT(phone.Values("HubUserSet", "last_order_rank_1"), ElementsAre("1"));

    Game.SwitchMap(2);
    Airport::RestartSoon(Game);
    EXPECT_EQ(Game.Account().GlobalRating(), 12);
    EXPECT_EQ(Orders().CurrentSimLevelOrderRating(), 0);
    EXPECT_EQ(Slot(1).Rewards.front().Num, 36);
}

TEST_F(OrderBoard, SlotsOpenByStarsOrForDiamonds)
{
    Game.ReachRating(28);
    EXPECT_FALSE(Orders().TryUnlockSlot(3));
    Game.ReachRating(29);
    EXPECT_EQ(Slot(3).Phase, Waiting);

    Game.SetBalance(Diamond, 99);
    Game.Tap("BtnOrderSystem");
    Game.Tap("_btnUnlock");
    EXPECT_TRUE(Game.IsOpen(UIPageId::QuickDiamondPage));
    EXPECT_FALSE(Orders().TryUnlockSlot(4));
    Game.PressBack();
    Game.SetBalance(Diamond, 250);
    const Vec2 finger = Ui::Find("_btnUnlock")->Get<UiRect>()->ScreenRect().Centre();
    Game.Tap("_btnUnlock");
    EXPECT_FALSE(Orders().TryUnlockSlot(4));
    for (const GameCurrencyNum& cost : Slot(4).Order->Costs)
        Game.SetBalance(cost.Type, cost.Num);
    Game.Play(0.5f);
    Ui::TapAt(finger); // it may be a second tap on the price

    Airport::RestartSoon(Game);
    EXPECT_EQ(Slot(4).Phase, Waiting);
    EXPECT_EQ(Game.Diamonds(), 150);
}

TEST_F(OrderBoard, DrawsOnlyOpenOrdersFavoursThoseInStockAndNeverRepeats)
{
    Game.ReachRating(41);
    Orders().ResetOnDayPass(); // the opening sequence is over
    Game.SetBalance(OrderResource1, 0);

    std::map<int, int> draws;
    for (int day = 0; day < 600; ++day) {
        const int before = Slot(1).Order->OrderId;
        Orders().ResetOnDayPass();
        ASSERT_NE(Slot(1).Order->OrderId, before);
        ++draws[Slot(1).Order->OrderId];
    }

    using testing::Key;
    EXPECT_THAT(draws, ElementsAre(Key(11), Key(12), Key(13), Key(14), Key(15)));
    EXPECT_GT(draws[12], draws[13] * 3 / 2); // all in stock; a part
    EXPECT_GT(draws[13], draws[11]); // nothing
}

TEST_F(OrderBoard, ASlotWithoutACandidateWaitsForOne)
{
    Game.ReachRating(29);
    auto& pool = Airport::Edit(TableManager::Tables().TbGameLevelOrder.Get(1)).OrderInfoList;
    for (OrderInfo& order : pool)
        order.SimLevelUpgradeCounterRange = {5000};
    Orders().ResetOnDayPass();
    Game.Play(1);
    EXPECT_EQ(Slot(1).Phase, Empty);

    pool.front().SimLevelUpgradeCounterRange = {0};
    Game.Play(1);
    EXPECT_EQ(Slot(1).Phase, Waiting);
}

TEST_F(OrderBoard, EveryFourthDeliveryEarnsAnOrderThatAVideoPaysFor)
{
    EarnAVideoOrder();
    Game.SetBalance(OrderResource1, 9);
    Game.SetBalance(OrderResource2, 9);
    const int64_t gold = Game.Balance(Gold);

    Game.Tap("BtnOrderSystem");
    Game.Tap("_btnVideo");
    Game.Tap("BtnPhoneClose");
    EXPECT_EQ(Slot(1).Phase, Waiting);
    Game.Tap("_btnVideo");
    Game.Tap("BtnPhoneAccept");
    Game.Step(2);

    EXPECT_EQ(Slot(1).Phase, Delivering);
    EXPECT_EQ(Game.Balance(Gold), gold + 30);
    EXPECT_EQ(Game.Balance(OrderResource1) + Game.Balance(OrderResource2), 18);
}

TEST_F(OrderBoard, AVideoThatOutlastsTheDayDeliversItsOrder)
{
    EarnAVideoOrder();
    const int64_t gold = Game.Balance(Gold);

    Orders().TryDeliver(1);
    Game.Account().RefreshDailyData(1);
    Game.Tap("BtnPhoneAccept");
    Game.Step(2);

    EXPECT_EQ(Slot(1).Phase, Delivering);
    EXPECT_EQ(Game.Balance(Gold), gold + 30);

    Game.Account().RefreshDailyData(1);
    EXPECT_EQ(Slot(1).Phase, Waiting) << "a delivery ends with its day";
}

TEST_F(OrderBoard, FreshOrdersReplaceWhatWaitsButNoVideoOrder)
{
    Game.ReachRating(8);
    Game.Tap("BtnOrderSystem");
    EXPECT_FALSE(Game.IsShown("_btnRefresh")); // the opening orders come first
    Game.ReachRating(29);
    GameRecord record{.OrderSystemRecord = Saved()};
    record.OrderSystemRecord.ReadyToSpawnAdsOrderCount = 1;
    Orders().Load(record);
    Orders().ResetOnDayPass();
    ASSERT_TRUE(Slot(1).IsAdsOrder);
    SendOff(2);
    const OrderInfo *earned = Slot(1).Order, *onItsWay = Slot(2).Order, *waiting = Slot(3).Order;

    Game.Tap("_btnRefresh");
    Game.Tap("_btnExchange");

    EXPECT_TRUE(Slot(1).IsAdsOrder && Slot(1).Order == earned);
    EXPECT_TRUE(Slot(2).Phase == Delivering && Slot(2).Order == onItsWay);
    EXPECT_TRUE(Slot(3).Phase == Waiting && Slot(3).Order != waiting);

    SendOff(3);
    Game.Tap("_btnRefresh");
    EXPECT_TRUE(Game.IsShown("_noOrder"));
    EXPECT_FALSE(Orders().CanRefreshOrders());
}

TEST_F(OrderBoard, FreshOrdersBringBackWhatWaitedOnlyWhenThereIsNoOther)
{
    constexpr size_t OpenOrders = 5;
    Game.ReachRating(41);
    const auto waiting = [&] {
        return std::set{Slot(1).Order->OrderId, Slot(2).Order->OrderId, Slot(3).Order->OrderId};
    };
    for (int day = 0; day < 30; ++day) {
        Orders().ResetOnDayPass();
        const std::set<int> before = waiting();
        Orders().TryRefreshOrders();

        std::set<int> seen = waiting();
        seen.merge(std::set(before));
        EXPECT_EQ(seen.size(), std::min(before.size() + 3, OpenOrders));
    }
}

TEST_F(OrderBoard, FreshOrdersAreFreeTwiceADayAndThenTakeThreeVideos)
{
    Game.ReachRating(8);
    Orders().ResetOnDayPass(); // the opening sequence is over
    Game.SetBalance(AdTicket, 0);
    Game.Tap("BtnOrderSystem");
    const auto exchange = [&](std::vector<const char*> taps) {
        const OrderInfo* before = Slot(1).Order;
        Game.Tap("_btnRefresh");
        for (const char* button : taps)
            Game.Tap(button);
        Game.Step(2);
        return Slot(1).Order != before;
    };

    EXPECT_TRUE(exchange({"_btnExchange"}) && exchange({"_btnExchange"}));
    EXPECT_FALSE(exchange({"_btnVideo", "BtnPhoneClose"}));
    Game.PressBack();
    for (int video = 0; video < 3; ++video)
        EXPECT_TRUE(exchange({"_btnVideo", "BtnPhoneAccept"}));

    Game.Tap("_btnRefresh");
    EXPECT_TRUE(Game.IsShown("_newDay"));
    EXPECT_FALSE(Ui::Press("_btnExchange") || Ui::Press("RefreshOrderPopUpPage/_btnVideo"));
    Game.PassDays();
    EXPECT_EQ(Orders().FreeRefreshesLeftToday(), 2);
}

TEST_F(OrderBoard, TheAssistantRaisesRewardsAndNeedsNoVideo)
{
    EarnAVideoOrder();
    Game.SetBalance(Diamond, 300);
    const int64_t gold = Game.Balance(Gold);
    Game.Tap("BtnOrderSystem");
    EXPECT_EQ(Game.Text("_assistantShare"), "+20%");
    Game.Tap("_btnAssistant");
    EXPECT_TRUE(Game.IsIn(AppStateId::ShopPageState));

    Game.Account().AddEmployeeBuff(EmployeeId::OrderAssistant);
    Orders().TryDeliver(1);

    EXPECT_EQ(Game.Balance(Gold), gold + 36);
}

TEST_F(OrderBoard, ANewDayEndsDeliveriesAndKeepsEarnedVideoOrdersOneAtATime)
{
    Game.ReachRating(8);
    DeliverAndWait();
    GameRecord record{.OrderSystemRecord = Saved()};
    record.OrderSystemRecord.ReadyToSpawnAdsOrderCount = 3;
    Orders().Load(record);
    Orders().TryDeliver(2);
    ASSERT_EQ(Slot(2).Phase, Delivering);

    Game.Account().RefreshDailyData(1);

    EXPECT_EQ(Slot(2).Phase, Waiting);
    EXPECT_TRUE(Slot(1).IsAdsOrder && !Slot(2).IsAdsOrder);
    EXPECT_EQ(Saved().SucceedOrderCountToday, 0);
    EXPECT_EQ(Saved().ReadyToSpawnAdsOrderCount, 2);
}

TEST_F(OrderBoard, AVideoOrderEarnedByTheLastDeliveryOfADayIsThereTheNextMorning)
{
    Game.ReachRating(8);
    for (int delivery = 0; delivery < 3; ++delivery)
        DeliverAndWait();
    SendOff(1);

    Airport::RestartSoon(Game, 86400);

    EXPECT_TRUE(Slot(1).IsAdsOrder);
}

TEST(OrderSaves, AnAirportFromBeforeTheBoardBeginsWithTheOpeningOrders)
{
    TestGame game({.BeforeLaunch = [](Host& host) { host.Clock().Pass(40 * 86400); }, .Save = "first-map-finished"});
    game.Play(1);

    for (const auto& [slotId, orderId] : {std::pair(1, 11), {2, 12}, {3, 13}})
        EXPECT_EQ(game.App().OrderManager().FindSlot(slotId)->Order->OrderId, orderId);
}

TEST(OrderSaves, WhatTheTablesDontKnowIsDroppedOrRolledAnew)
{
    GameRecord played{.recordId = 7, .version = GameRecordVersion::InitialVersion};
    played.OrderSystemRecord = {.OrderVersion = OrderSystemVersion::Init,
        .GameLevelReliveOrdersRecord = {{.GameLevelId = 77, .CurrentRating = 5},
            {.GameLevelId = 1,
                .UnlockedOrderSlots = {{.SlotId = 9, .OrderId = 11}, {.SlotId = 1, .OrderId = 999},
                    {.SlotId = 2, .OrderId = 12, .OrderPhase = OrderState::Delivering, .OrderStartTimeStamp = 1e15}},
                .FixedOrderIndex = -4,
                .TerminalStorageMap = {{555, {}}, {109, {.StoredCurrencyMap = {{Gold, 5}, {OrderResource1, 900}}}}},
                .CurrentRating = 400}}};
    TestGame game({.BeforeLaunch = [&](Host& host) {
        host.Files().MakeFolder("Save");
        host.Files().Replace("Save/SaveData.sav", EncodeGameRecord(played));
    }});
    OrderManager& orders = game.App().OrderManager();

    EXPECT_EQ(game.Account().GlobalRating(), 10);
    EXPECT_EQ(orders.FindSlot(1)->Phase, Waiting);
    EXPECT_EQ(orders.GetTerminalStoredCurrency(109, OrderResource1), 40);
    EXPECT_EQ(orders.GetTerminalStoredCurrency(109, Gold), 0);

    OrderManager reader; // no day has passed for this one
    reader.Load(played);
    reader.Save(played);
    const auto& slots = played.OrderSystemRecord.GameLevelReliveOrdersRecord.front().UnlockedOrderSlots;
    ASSERT_EQ(slots.size(), 2);
    EXPECT_EQ(slots[1].OrderStartTimeStamp, AppTimeUtil::GetNow());
}
