#include "app/sdk/SdkStoreManager.h"
#include "app/states/SimLevelSwitchState.h"
#include "fleet/AircraftManager.h"
#include "records/GameRecord.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "sim/Airport.h"
#include "sim/SimManager.h"
#include "support/PhoneCalls.h"
#include "support/TestGameTables.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

/// 180 diamonds from the store.
GoodsItemInfo Pack(int id)
{
    return {.Id = id,
        .Quantity = -1,
        .GoodsContentList = {1},
        .PaymentType = GoodsPaymentType::IAP,
        .IAPId = IAPID::Diamond180};
}

GoodsItemManager& Goods()
{
    return App::Instance().GoodsItemManager();
}

bool Buy(int id)
{
    return Goods().StartPurchaseGoodsItem(id, /*showRewardsDialog=*/false);
}

TEST(Goods, BringTheirFirstGiftOnceAndTheOtherEverAfter)
{
    GoodsItemInfo pack = Pack(1);
    pack.FirstPurchaseGiftContent = 2;
    pack.GiftContent = 1;
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));

    for (const int gift : {500, 180}) {
        const int64_t before = game.Diamonds();
        game.Phone().PurchaseOutcome = PhoneOutcome::Succeeds;
        ASSERT_TRUE(Buy(1));
        game.Step(3);
        game.KillAndRestart();
        EXPECT_EQ(game.Diamonds(), before + 180 + gift);
    }
}

TEST(Goods, AreGrantedOnceForEachPaymentHoweverLateTheStoreAnswers)
{
    TestGame game;
    ASSERT_TRUE(Buy(1));
    EXPECT_FALSE(Buy(2));
    game.Play(61);
    EXPECT_TRUE(Buy(1));
    EXPECT_EQ(game.Diamonds(), 50);

    for (int answer = 0; answer < 3; ++answer)
        SdkStoreManager::OnPurchaseEnd("sunnyterminal.diamonds180", PurchaseResult::Succeeded);
    EXPECT_EQ(game.Diamonds(), 50 + 2 * 180);
    EXPECT_NEAR(game.Account().GetIapRevenue(), 2 * 1.99, 0.001);
    EXPECT_EQ(game.App().IAPManager().GetOriginalPriceStr(IAPID::Diamond180, 80), "USD 9.95");
}

TEST(Goods, CashThatIsPaidForBetweenTwoMapsArrivesOnTheNext)
{
    GoodsItemInfo pack = Pack(1);
    pack.GoodsContentList = {22};
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));
    const PhoneCalls phone(game.Phone());
    ASSERT_TRUE(Buy(1));
    AppStateMachine::Instance().GoTo(
        AppStateId::SimLevelSwitchState, /*pushToStack=*/false, SimLevelSwitchState::StateParam::New(2));
    ASSERT_TRUE(game.PlayUntil([] { return SimManager::Instance().TargetLevelId() == 2; }));
    const int64_t before = game.Cash();

    SdkStoreManager::OnPurchaseEnd("sunnyterminal.diamonds180", PurchaseResult::Succeeded);
    game.FinishLaunch();

    EXPECT_GE(game.Cash(), before + SimManager::Instance().EvaluateDynamicCashByRealTime(120));
    EXPECT_THAT(phone.Values("HubEvent", "res_source", "cashget"), testing::Contains("shop").Times(1));
}

TEST(Goods, ReportTheirPriceAndANewAircraft)
{
    GoodsItemInfo pack{.Id = 1, .Quantity = -1, .GoodsContentList = {21}, .PaymentType = GoodsPaymentType::Exchange};
    pack.ExchangeCost = {GameCurrencyType::AdvancedWidget, 7};
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));
    game.SetBalance(GameCurrencyType::AdvancedWidget, 20);
    const PhoneCalls phone(game.Phone());

    ASSERT_TRUE(Buy(1));
    EXPECT_FALSE(Buy(1)) << "who owns the aircraft would only get fragments";

    EXPECT_THAT(phone.Values("HubEvent", "last_amount", "widgetuse"), testing::ElementsAre("20"));
    EXPECT_THAT(phone.Values("HubEvent", "aircraft_id", "aircraftget"), testing::ElementsAre("412"));
}

TEST(Goods, HoldTheContentOfTheHighestPriorityWhoseConditionHolds)
{
    GoodsItemInfo pack = Pack(1);
    pack.GoodsContentList = {1, 2, 3};
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));
    const GoodsItemModel& goods = *Goods().TryGetGoodsItemModel(1);
    for (const GoodsContentInfo* content : goods.Info.GoodsContentList_Ref) {
        const auto rating = std::make_shared<Condition_GlobalLevel>();
        rating->Level = 10 * content->Id;
        Airport::Edit(*content).UsePriorityCondition = rating;
        Airport::Edit(*content).Priority = content->Id;
    }

    for (const auto& [rating, diamonds] : {std::pair(5, 180), {25, 500}, {30, 1200}}) {
        game.ReachRating(rating);
        EXPECT_EQ(goods.DiamondAmount(), diamonds) << rating;
    }
}

TEST(Goods, SellNoFreedomFromAdsToAPlayerWhoHasIt)
{
    GoodsItemInfo pack = Pack(1);
    pack.GoodsContentList = {16};
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));

    ASSERT_TRUE(Buy(1));
    game.Tap("BtnPhoneAccept");
    game.Step(2);

    EXPECT_TRUE(game.Account().IsNoAds());
    EXPECT_FALSE(Buy(1));
}

TEST(Goods, OpenAtTheirRatingAndExpireAlsoWhileTheGameIsClosed)
{
    auto rating = std::make_shared<Condition_GlobalLevel>();
    rating->Level = 30;
    GoodsItemInfo pack = Pack(1);
    pack.NeedUnlcok = true;
    pack.UnlockConditions = {rating};
    pack.UnlockDuration = 10;
    TestGame game(WithRows("TbGameGoods", std::vector{pack}));
    EXPECT_FALSE(Buy(1));

    game.ReachRating(30);
    EXPECT_TRUE(Goods().TryGetGoodsItemModel(1)->IsAvailable());
    game.Step(3);
    game.KillAndRestart(9 * 60);
    EXPECT_TRUE(Goods().TryGetGoodsItemModel(1)->IsAvailable());
    game.Play(61);

    EXPECT_EQ(Goods().TryGetGoodsItemModel(1)->CurrentLockPhase, GoodsItemLockPhase::Expired);
    EXPECT_FALSE(Buy(1));
}

TEST(Shop, OpensFromTheDockAndSellsItsFirstOffer)
{
    TestGame game;
    game.SetBalance(GameCurrencyType::Diamond, 70);
    game.Tap("BtnShopSystem");

    game.Tap("ShopPage/btnPurchase");

    EXPECT_EQ(game.Diamonds(), 10);
    EXPECT_TRUE(game.IsOpen(UIPageId::RewardsDialogPage));
}

TEST(Offers, ShowThemselvesWaitAtTheSideAndLeaveOnceBought)
{
    TestGame game;
    game.ReachRating(100);
    GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_NotEnoughCashForSimBuilding::TypeId);
    game.Tap("GoodsItemPopCommomPage/BtnClose");

    game.Tap("CoreShopPackContainer/IconButton");
    game.Tap("GoodsItemPopCommomPage/btnPurchase");
    game.Tap("BtnPhoneAccept");
    game.Tap("RewardsDialogPage/BtnConfirm");

    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    EXPECT_FALSE(game.IsShown("CoreShopPackContainer/IconButton"));
}

TEST(Offers, AnAircraftIsNoRefundOnThePageThatHasJustSoldIt)
{
    TestGame game({.HasGiftPopUps = true});
    game.ReachRating(70); // it is offered
    game.Tap("GoodsItemPopCommomPage/btnPurchase");
    game.Tap("BtnPhoneAccept");
    EXPECT_TRUE(game.IsShown("GoodsItemPopCommomPage/_aircraft"));
}

TEST(Offers, OneOfAnAircraftLeavesOnceThePlayerHasItFromElsewhere)
{
    TestGame game({.HasGiftPopUps = true});
    game.ReachRating(70);
    game.Tap("GoodsItemPopCommomPage/BtnClose");
    EXPECT_TRUE(game.IsShown("CoreShopPackContainer/IconButton"));

    game.App().AircraftManager().UnlockAircraft(412);

    EXPECT_FALSE(game.IsShown("CoreShopPackContainer/IconButton"));
}

TEST(Offers, OneThatIsBoughtWhileItWaitsStaysAway)
{
    TestGame game;
    game.ReachRating(100);
    game.Tap("BtnShopSystem");
    GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_NotEnoughCashForSimBuilding::TypeId);
    ASSERT_TRUE(Buy(22));
    game.Tap("BtnPhoneAccept");

    game.Tap("ShopPage/BtnClose");
    game.Play(1);

    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
}

TEST(Offers, ArePushedOneAtATimeByPriorityWithinTheirLimits)
{
    std::vector<GoodsItemInfo> offers;
    for (const int id : {1, 2, 3}) {
        GoodsItemInfo& offer = offers.emplace_back(Pack(id));
        offer.NeedPackPush = true;
        offer.NeedExternalDisplay = id != 3;
        offer.PushPriority = -id;
        offer.PushTimes = 1;
        offer.PresetPushTiming = {std::make_shared<ShopPackPushTiming_RefuseWatchAds>()};
    }
    offers[0].PushTimesRecoveryType = 1;
    offers[1].PushTimes = 2;
    offers[1].PushCoolDown = 600;
    TestGame game(WithRows("TbGameGoods", offers));
    const auto countsAfter = [](int timing) {
        GoodsItemManager::TriggerShopPackPushTiming(timing);
        GameRecord record;
        Goods().Save(record);
        auto& pushes = record.GoodsItemSystemRecord.GoodsItemPushRecords;
        return std::vector{pushes[1].PushedTimes, pushes[2].PushedTimes, pushes[3].PushedTimes};
    };
    constexpr int Refusal = ShopPackPushTiming_RefuseWatchAds::TypeId;

    EXPECT_EQ(countsAfter(ShopPackPushTiming_CloseGachaBoxOpenPage::TypeId), (std::vector{0, 0, 0}));
    EXPECT_EQ(countsAfter(Refusal), (std::vector{0, 1, 0}));
    EXPECT_EQ(countsAfter(Refusal), (std::vector{1, 1, 0}));
    EXPECT_EQ(countsAfter(Refusal), (std::vector{1, 1, 0}));
    Goods().ResetOnDayPass();
    EXPECT_EQ(countsAfter(ShopPackPushTiming_CloseGachaBoxOpenPage::TypeId), (std::vector{0, 1, 0}));
}

} // namespace
