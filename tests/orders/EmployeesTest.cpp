#include "app/states/FeaturePageStates.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/rank/RankManager.h"
#include "orders/employees/EmployeeActorController.h"
#include "orders/employees/EmployeeIds.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/scene/Scenes.h"
#include "shop/GoodsItemManager.h"
#include "sim/Airport.h"
#include "support/TestGame.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using testing::ElementsAre;

namespace {

class Employees : public testing::Test {
protected:
    std::vector<int> Present(bool atWork)
    {
        std::vector<int> ids;
        for (const auto* post : Game->Scenes().All<EmployeeActorController>()) {
            if (post->Figure()
                && (glm::distance(post->Figure()->Position(), post->Object().Position()) < 0.01f) == atWork)
                ids.push_back(post->EmployeeId);
        }
        return ids;
    }
    std::vector<int> AtWork() { return Present(/*atWork=*/true); }
    std::vector<int> Visitors() { return Present(/*atWork=*/false); }

    void Skip(double seconds)
    {
        AppTimeUtil::SetTimeStartUp(AppTimeUtil::GetNow() + seconds);
        Game.Step();
    }

    /// Follows the main page's tip to the bubble.
    void MeetVisitor()
    {
        Game.Play(5);
        Game.Tap("ManagerTip/_mainBtn");
        Game.Play(1.5f);
        Game.Tap("EmployeeActorBubble/rectBubble");
    }

    TestGame Game;
};

} // namespace

TEST_F(Employees, AVisitorIsHiredAndThenWorksOnEveryMap)
{
    Game.ReachRating(37);
    Game.Step();
    EXPECT_THAT(Visitors(), ElementsAre());
    Game.ReachRating(38);
    Game.SetBalance(GameCurrencyType::Diamond, 199);
    MeetVisitor();
    EXPECT_EQ(Game.Text("_jobTitle"), "Night manager");
    Game.Tap("_btnHire");
    EXPECT_TRUE(Game.IsOpen(UIPageId::QuickDiamondPage) && Game.IsIn(AppStateId::EmployeeInfoState));
    Game.PressBack();

    Game.SetBalance(GameCurrencyType::Diamond, 200);
    Game.Tap("_btnHire");
    Game.Play(1);
    EXPECT_EQ(Game.Diamonds(), 0);
    EXPECT_EQ(Airport::TheSim().GetMaxOfflineTime(), 4 * 3600);
    EXPECT_THAT(AtWork(), ElementsAre(1));
    EXPECT_THAT(Visitors(), ElementsAre());
    EXPECT_FALSE(Game.IsShown("ManagerTip/_mainBtn") || Game.IsShown("EmployeeActorBubble"));

    Airport::RestartSoon(Game);
    Game.Play(5);
    Game.SwitchMap(2);
    EXPECT_THAT(AtWork(), ElementsAre(1));
    EXPECT_THAT(Visitors(), ElementsAre(2));
    Game.Play(5);
    EXPECT_EQ(Game.App().EmployeeManager().WaitingCount(), 1);
}

TEST_F(Employees, WhoIsDeclinedLeavesAndAllWhoCanBeHiredTakeTurns)
{
    Game.ReachRating(38);
    Game.Account().AddEmployeeBuff(2);
    Skip(600);

    for (const int visitor : {1, 3, 4, 1}) { // the leaderboard isn't open yet
        ASSERT_THAT(Visitors(), ElementsAre(visitor));
        MeetVisitor();
        Game.Tap("EmployeeInfoPage/BtnClose");
        Game.Play(5);
        Skip(590);
        EXPECT_THAT(Visitors(), ElementsAre());
        Skip(5);
    }
}

TEST_F(Employees, TheShopSellsEachOnceButTheLeaderboardsEverySeason)
{
    const auto isOnSale = [&](int id) { return Game.App().GoodsItemManager().TryGetGoodsItemModel(id)->IsAvailable(); };
    Game.ReachRating(46);
    Game.SetBalance(GameCurrencyType::Diamond, 300);
    AppStateMachine::Instance().GoTo(
        AppStateId::ShopPageState, /*pushToStack=*/true, ShopPageState::StateParam::New(ShopCategory::Assistants));

    Game.Tap("ManagerOffer/btnPurchase"); // while that one is still walking in
    Game.Play(6);
    EXPECT_THAT(AtWork(), ElementsAre(1));
    EXPECT_EQ(Game.App().EmployeeManager().WaitingCount(), 0);
    EXPECT_EQ(Game.Text("ManagerOffer/textName"), "Sales manager");
    EXPECT_FALSE(Game.IsShown("_rankGain")) << "twice no points gain no place";

    ASSERT_TRUE(Game.App().GoodsItemManager().StartPurchaseGoodsItem(15, /*showRewardsDialog=*/false));
    EXPECT_FALSE(isOnSale(11) || isOnSale(15));
    Game.Account().RemoveEmployeeBuff(EmployeeId::Leaderboard);
    EXPECT_THAT(AtWork(), ElementsAre(1));

    Game.SetBalance(GameCurrencyType::Diamond, 100);
    ASSERT_TRUE(Game.App().GoodsItemManager().StartPurchaseGoodsItem(15, /*showRewardsDialog=*/false));
    EXPECT_THAT(AtWork(), ElementsAre(1, EmployeeId::Leaderboard));
}

TEST_F(Employees, TheLeaderboardsOfferNamesThePlacesThatItWouldGain)
{
    RankManager& board = Game.App().RankManager();
    Game.ReachRating(46);
    Game.PassDays(1);
    Game.Play(2);
    while (board.DoublePointCanRank() >= board.GetPlayerNowRank() && board.PlayerRankScore() < 1000)
        board.AddPlayerRankScore(1);

    AppStateMachine::Instance().GoTo(
        AppStateId::ShopPageState, /*pushToStack=*/true, ShopPageState::StateParam::New(ShopCategory::Assistants));
    Game.Play(1);

    EXPECT_THAT(Game.Text("_rankGain"), testing::MatchesRegex("Place [1-9][0-9]* to [1-9][0-9]*"));

    // She is there for this race only, and keeps her place in the shop for the next.
    for (const int goodsId : {11, 12, 13, 14, 15}) {
        Game.SetBalance(GameCurrencyType::Diamond, 500);
        ASSERT_TRUE(Game.App().GoodsItemManager().StartPurchaseGoodsItem(goodsId, /*showRewardsDialog=*/false));
    }
    Game.Play(1);
    EXPECT_EQ(Game.Text("ManagerOffer/_verb"), "Hired");
    EXPECT_THAT(Game.Text("ManagerOffer/_weekLeft"), testing::MatchesRegex("[56]d.*"));
}
