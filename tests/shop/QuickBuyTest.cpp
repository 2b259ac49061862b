#include "app/utility/FormatUtility.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "shop/GoodsItemManager.h"
#include "sim/SimManager.h"
#include "support/TestGameTables.h"
#include "support/TestHostUi.h"
#include "ui/messages/GameMessageManager.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

/// What the smallest cash pack, which costs 90 diamonds, pays.
int64_t QuarterOfAnHour()
{
    return SimManager::Instance().EvaluateDynamicCashByRealTime(15);
}

TEST(QuickCash, SellsExactlyWhatIsMissingAndSavesIt)
{
    TestGame game;
    const int64_t missing = QuarterOfAnHour() / 9, cash = game.Cash();
    GameMessageManager::OpenQuickCashPage(missing);
    EXPECT_EQ(game.Text("_textCostDiamind"), "12");
    EXPECT_FALSE(game.IsShown("btnAdEventShopExtraCash"));

    game.Tap("_btnBuy");
    EXPECT_FALSE(game.IsOpen(UIPageId::QuickCashPage));
    game.KillAndRestart();

    EXPECT_EQ(game.Cash(), cash + missing);
    EXPECT_EQ(game.Diamonds(), 50 - 12);
}

TEST(QuickCash, ClosesOnceTheGuestsHaveBroughtWhatWasMissing)
{
    TestGame game;
    GameMessageManager::OpenQuickCashPage(20);

    game.Account().AddCurrency(GameCurrencyType::Cash, 19);
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickCashPage));
    game.Account().AddCurrency(GameCurrencyType::Cash, 1);
    EXPECT_FALSE(game.IsOpen(UIPageId::QuickCashPage));
}

TEST(QuickCash, HasNoPriceWhenNoneFits)
{
    TestGame game;
    GameMessageManager::OpenQuickCashPage(std::numeric_limits<int64_t>::max());
    game.Play(1);

    EXPECT_FALSE(Ui::Press("_btnBuy"));
}

TEST(QuickCash, IsNotForSaleWhileThePacksAreWorthNothing)
{
    auto nothing = std::make_shared<GameItemDynamicCash>();
    std::vector<GoodsContentInfo> contents;
    for (const int id : {1, 2, 51, 52, 53})
        contents.push_back({.Id = id, .GameItemContent = {nothing}});
    TestGame game(WithRows("TbGameGoodsContent", contents));

    GameMessageManager::OpenQuickCashPage(500);
    game.Play(1);

    EXPECT_FALSE(Ui::Press("_btnBuy") || Ui::Press("btnPurchase"));
    EXPECT_TRUE(Ui::Press("QuickCashPage/_btnClose"));
}

TEST(QuickCash, AsksForLessAfterExtraCash)
{
    TestGame game;
    GameMessageManager::OpenQuickCashPage(SimManager::Instance().EvaluateExtraCashAmount() + 600);

    MessageSystem::Send(ShopExtraCashPaidEvent{SimManager::Instance().EvaluateExtraCashAmount()});
    EXPECT_EQ(game.Text("_textRequirNum"), "600");
    MessageSystem::Send(ShopExtraCashPaidEvent{SimManager::Instance().EvaluateExtraCashAmount()});
    EXPECT_FALSE(game.IsOpen(UIPageId::QuickCashPage));
}

TEST(QuickDiamonds, ComeFromTheStoreOnlyWhenPaidAndThenBuyTheCashPack)
{
    TestGame game;
    GameMessageManager::OpenQuickCashPage(100);
    game.Tap("QuickCashPage/btnPurchase");
    ASSERT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));
    EXPECT_EQ(game.Text("_goodsContainerEnough/textPrice"), "USD 1.99");
    EXPECT_EQ(game.Text("_goodsContainerBest/textPrice"), "USD 9.99");

    for (const PhoneOutcome outcome : {PhoneOutcome::Refused, PhoneOutcome::Fails, PhoneOutcome::Succeeds}) {
        EXPECT_EQ(game.Diamonds(), 50);
        game.Phone().PurchaseOutcome = outcome;
        game.Tap("_goodsContainerEnough/btnPurchase");
        game.Step(2);
        if (outcome == PhoneOutcome::Fails)
            EXPECT_TRUE(game.IsShown("HintToast"));
    }
    EXPECT_EQ(game.Diamonds(), 230);
    EXPECT_FALSE(game.IsOpen(UIPageId::QuickDiamondPage));
    game.Tap("RewardsDialogPage/BtnConfirm");

    const int64_t cash = game.Cash();
    game.Tap("QuickCashPage/btnPurchase");
    EXPECT_EQ(game.Diamonds(), 140);
    EXPECT_EQ(game.Cash(), cash + QuarterOfAnHour());
    EXPECT_EQ(game.Text("RewardsDialogPage/textValue"), FormatUtility::FormatMoney(QuarterOfAnHour()));
}

TEST(QuickDiamonds, OfferTheLargestPackOnceAndEscapeRefusesOnlyTheStore)
{
    TestGame game;
    GameMessageManager::OpenQuickDiamondPage(10);
    GameMessageManager::OpenQuickDiamondPage(99'999);
    EXPECT_EQ(game.Text("_goodsContainerEnough/textAmount"), "2,880");
    EXPECT_FALSE(game.IsShown("_goodsContainerBest"));

    game.Tap("_goodsContainerEnough/btnPurchase");
    ASSERT_TRUE(game.IsShown("BtnPhoneAccept"));
    game.PressBack();
    game.Step(2);

    EXPECT_FALSE(game.IsShown("BtnPhoneAccept"));
    EXPECT_TRUE(game.IsOpen(UIPageId::QuickDiamondPage));
    EXPECT_EQ(game.Diamonds(), 50);
}

TEST(QuickOrderResources, CostADiamondEach)
{
    TestGame game;
    GameMessageManager::OpenQuickOrderResourcesPage(
        {{GameCurrencyType::OrderResource1, 7}, {GameCurrencyType::OrderResource3, 5}});

    game.Tap("_btnBuy");

    EXPECT_EQ(game.Diamonds(), 50 - 12);
    EXPECT_EQ(game.Balance(GameCurrencyType::OrderResource3), 5);
}

TEST(Goods, OfALimitedQuantityStaySoldOutUntilTheNextDay)
{
    TestGame game(WithRows<GoodsItemInfo>("TbGameGoods",
        {{.Id = 1,
            .Quantity = 1,
            .ReplenishType = GoodsReplenishType::Everyday,
            .GoodsContentList = {1},
            .ExchangeCost = GameCurrencyNum{GameCurrencyType::Cash, 10}}}));
    const auto diamondsAfterBuying = [&] {
        game.App().GoodsItemManager().StartPurchaseGoodsItem(1, /*showRewardsDialog=*/true);
        game.Step(2);
        return game.Diamonds();
    };

    EXPECT_EQ(diamondsAfterBuying(), 230);
    game.KillAndRestart();
    EXPECT_EQ(diamondsAfterBuying(), 230);
    game.KillAndRestart(24 * 3600);
    EXPECT_EQ(diamondsAfterBuying(), 410);
}

} // namespace
