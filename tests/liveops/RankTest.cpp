#include "config/rows/Leaderboard.h"
#include "liveops/rank/RankManager.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "shop/GoodsItemManager.h"
#include "sim/Airport.h"
#include "support/TestHostUi.h"

using namespace Airport;

namespace {

constexpr double Day = 86400;

/// A game whose leaderboard opens with the first star, so that no other feature gets in the way.
struct RankGame : TestGame {
    RankGame() : TestGame({.BeforeLaunch = [](Host&) { Edit(Config()).RankUnlockLevel = 1; }}) { ReachRating(1); }

    static const RankSystemConfig& Config() { return TableManager::Tables().TbRankConfig.DataList().front(); }
    RankManager& Rank() { return App().RankManager(); }

    void OpenBoard()
    {
        Tap("MainPage/_btnRank");
        Play(0.5f);
    }

    void Rename(const std::string& name, const std::string& button)
    {
        Tap("RankPage/ReNameBtn");
        Ui::Find("ChangeNamePop/inputField")->Get<TextInput>()->SetText(name);
        Tap("ChangeNamePop/" + button);
        Play(0.5f);
    }

    int BestRival()
    {
        const auto rows = Rank().GetRankModelList();
        return rows[rows[0].IsPlayer ? 1 : 0].ShowScore;
    }
};

} // namespace

TEST(Leaderboard, UpgradesEarnPointsByTheLevelBoughtAndATieGoesToThePlayer)
{
    RankGame game;
    EXPECT_EQ(game.Text("MainPage/_btnRank/scoreText"), "31");

    game.SetBalance(GameCurrencyType::Cash, 1'000'000);
    TheSim().SelectDevZone(Zone(PowerYard), /*facilityId=*/-1, /*pushToStack=*/true);
    game.Play(1);
    game.Tap("DevZoneOperatePage/BtnUpgrade");
    EXPECT_EQ(game.Text("RankPointsPage/ProcessText"), std::to_string(game.Rank().PlayerRankScore()) + "/50");
    EXPECT_GT(game.Rank().PlayerRankScore(), 0);
    game.Play(3);
    EXPECT_FALSE(game.IsShown("RankPointsPage"));
    game.PressBack();
    game.Play(1);

    game.Rank().AddPlayerRankScore(game.BestRival() - game.Rank().PlayerRankScore());
    EXPECT_EQ(game.Text("MainPage/_btnRank/scoreText"), "1");
    EXPECT_TRUE(game.IsShown("MainPage/_btnRank/Rank1"));

    game.Rank().AddPlayerRankScore(std::numeric_limits<int>::max());
    game.Rank().DoubleRankPoint();
    EXPECT_EQ(game.Rank().PlayerRankScore(), std::numeric_limits<int>::max());
}

TEST(Leaderboard, AMilestonePaysOnceAndOnlyWithItsPoints)
{
    RankGame game;
    game.OpenBoard();
    const SceneObject& topPrize = *Ui::Find("RankPage/BigRewardArea");
    EXPECT_TRUE(game.PlayUntil([&] { return topPrize.LocalScale().x == 1; }, 1));
    EXPECT_TRUE(game.PlayUntil([&] { return topPrize.LocalScale().x == 0; }, 1));
    const auto gold = [&] { return game.Balance(GameCurrencyType::Gold); };

    game.Rank().AddPlayerRankScore(49);
    game.Tap("RankPage/btnLadderGiftPhaseReward");
    EXPECT_EQ(gold(), 0);

    game.Rank().AddPlayerRankScore(11);
    game.Tap("RankPage/btnLadderGiftPhaseReward");
    EXPECT_EQ(game.Text("RankPage/ProcessText"), "10/100");
    RestartSoon(game);
    EXPECT_FALSE(game.Rank().RankPhaseTakeReward());
    EXPECT_EQ(gold(), 100);

    game.Rank().AddPlayerRankScore(9000);
    int taken = 0;
    while (game.Rank().RankPhaseTakeReward())
        ++taken;
    EXPECT_EQ(taken, 5);
}

TEST(Leaderboard, AnUpgradeThatTakesTimeEarnsThePointsOfTheLevelToCome)
{
    RankGame game;
    Edit(game.Config()).RankAreaPoint = {{1, 5}, {2, 7}};
    EditZoneLevels(PowerYard)[1].UpgradeTime = 600;
    game.SetBalance(GameCurrencyType::Cash, 1'000'000);
    TheSim().SelectDevZone(Zone(PowerYard), /*facilityId=*/-1, /*pushToStack=*/true);
    game.Tap("DevZoneOperatePage/BtnUpgrade");

    EXPECT_EQ(Zone(PowerYard).Level(), 1);
    EXPECT_EQ(game.Rank().PlayerRankScore(), 7);
}

TEST(Leaderboard, TheSeventhDayEndsTheSeasonAcrossARestartAndTheMilestonesBeginAnew)
{
    RankGame game;
    game.Rank().AddPlayerRankScore(5000);
    game.Rank().RankPhaseTakeReward();
    game.PassDays(6);
    RestartSoon(game);
    EXPECT_FALSE(game.Rank().CheckHaveRankReward());

    game.PassDays(1);
    game.Rank().AddPlayerRankScore(50);
    EXPECT_TRUE(game.Rank().RankPhaseTakeReward());

    const int64_t diamonds = game.Diamonds();
    for (int offer = 0; offer < 2; ++offer)
        ASSERT_TRUE(game.Rank().TryTriggerLastRoundRankReward(/*appendToTriggerEvent=*/false));
    game.Play(1);
    Button& get = *Ui::Find("RankRewardResultPage/GetButton")->Get<Button>();
    for (int finger = 0; finger < 2; ++finger)
        get.Clicked.Call();
    EXPECT_EQ(game.Diamonds(), diamonds + 100);
}

TEST(Leaderboard, ASeasonThatEndsWhileTheGameIsClosedIsRewardedOnceAtLaunch)
{
    RankGame game;
    game.Rank().AddPlayerRankScore(5000);
    const int64_t diamonds = game.Diamonds();

    RestartSoon(game, 30 * Day);
    game.Play(6);
    game.Tap("OfflineEarningsPage/_exitBtn");
    ASSERT_TRUE(game.PlayUntil([&] { return game.IsShown("RankRewardResultPage/Rank1"); }, 5));
    game.Play(1);
    game.PressBack();
    game.Play(1);
    EXPECT_FALSE(game.IsOpen(UIPageId::RankRewardResultPage));
    EXPECT_EQ(game.Diamonds(), diamonds);

    RestartSoon(game);
    game.Tap("RankRewardResultPage/GetButton");
    RestartSoon(game);
    game.OpenBoard();
    EXPECT_FALSE(game.IsOpen(UIPageId::RankRewardResultPage));
    EXPECT_EQ(game.Diamonds(), diamonds + 100);
    EXPECT_EQ(game.Rank().PlayerRankScore(), 0);
}

TEST(Leaderboard, EachSeasonThatEndsDuringPlayIsRewardedOnceTheMainPageIsFree)
{
    RankGame game;
    const int64_t diamonds = game.Diamonds();
    const auto isOffered = [&] { return game.IsOpen(UIPageId::RankRewardResultPage); };
    game.Tap("_btnSetting");
    game.Rank().AddPlayerRankScore(5000);
    game.Rank().ResetOnDayPass(7);
    EXPECT_FALSE(game.PlayUntil(isOffered, 3));
    game.PressBack();
    ASSERT_TRUE(game.PlayUntil(isOffered, 3));
    game.PassDays(); // the earnings of the time away take the offer's place
    ASSERT_TRUE(game.PlayUntil(isOffered, 3));

    game.Rank().AddPlayerRankScore(5000);
    game.Rank().ResetOnDayPass(7); // with the last one's offer still open
    EXPECT_EQ(game.Text("RankPage/PlayerRankCell/rankText"), "31+");
    for (const int paid : {100, 200}) {
        EXPECT_TRUE(game.PlayUntil(isOffered, 3));
        game.Tap("RankRewardResultPage/GetButton");
        EXPECT_EQ(game.Diamonds(), diamonds + paid);
        game.Play(1);
        game.PressBack();
    }
    EXPECT_FALSE(game.PlayUntil(isOffered, 3));
}

TEST(Leaderboard, ItsManagerDoublesPointsForOneSeasonAndIsThenForHireAgain)
{
    RankGame game;
    game.ReachRating(46);
    game.SetBalance(GameCurrencyType::Diamond, 300);
    const auto hire = [&] {
        return game.App().GoodsItemManager().StartPurchaseGoodsItem(15, /*showRewardsDialog=*/false);
    };

    game.Rank().AddPlayerRankScore(10);
    EXPECT_TRUE(hire());
    EXPECT_FALSE(hire());
    RestartSoon(game);
    game.Rank().AddPlayerRankScore(7);
    EXPECT_EQ(game.Rank().PlayerRankScore(), 2 * 10 + 2 * 7);

    game.Rank().ResetOnDayPass(7);
    game.Rank().AddPlayerRankScore(7);
    EXPECT_EQ(game.Rank().PlayerRankScore(), 7);
    EXPECT_TRUE(hire());
    EXPECT_EQ(game.Diamonds(), 100);
}

TEST(Leaderboard, RivalsGrowWithPlayAndOnceForAnAbsence)
{
    RankGame game;
    game.Rank().AddPlayerRankScore(5000);
    const auto grown = [](int score) { return Ceiling(static_cast<float>(score) * 1.035f); };
    const int atStart = game.BestRival();

    game.Play(130);
    EXPECT_EQ(game.BestRival(), grown(atStart));
    RestartSoon(game, 3 * 3600);
    EXPECT_EQ(game.BestRival(), grown(grown(atStart)));
    RestartSoon(game); // the time away is still uncollected
    EXPECT_EQ(game.BestRival(), grown(grown(atStart)));
}

TEST(Leaderboard, AnOldSaveStartsItsFirstSeasonWhateverItsAbsence)
{
    TestGame game({.BeforeLaunch = [](Host& host) { host.Clock().Pass(40 * Day); }, .Save = "first-map-finished"});

    EXPECT_TRUE(game.App().RankManager().IsUnlock());
    EXPECT_EQ(game.App().RankManager().GetYesterdayRank(), 0);
    EXPECT_GT(game.App().RankManager().GetRankTimeLeft(), 6 * Day);
}

TEST(Leaderboard, TwoRenamesAreFreeAndTheNextCostsDiamonds)
{
    RankGame game;
    game.OpenBoard();
    game.SetBalance(GameCurrencyType::Diamond, 60);

    game.Rename("Ada", "btnFree");
    game.Rename("<size=99>Bo", "btnFree");
    EXPECT_EQ(game.Text("RankPage/PlayerRankCell/nameText"), "<size=99>Bo");
    game.Rename("Cleo", "btnOk");
    EXPECT_EQ(game.Diamonds(), 10);

    game.Tap("RankPage/ReNameBtn");
    game.Play(1);
    TextInput& field = *Ui::Find("ChangeNamePop/inputField")->Get<TextInput>();
    for (const auto& [name, diamonds] : {std::pair{"Dora", 49}, {"Ed", 50}, {"    ", 50}}) {
        game.SetBalance(GameCurrencyType::Diamond, diamonds);
        field.SetText(name);
        EXPECT_FALSE(Ui::Press("ChangeNamePop/btnOk")) << name;
    }
    game.Tap("ChangeNamePop/BtnClose");

    game.Tap("RankPage/PlayerRankCell");
    game.Play(0.5f);
    EXPECT_EQ(game.Text("PlayerInfoPage/PlayerName"), "Cleo");
    game.PressBack();
    EXPECT_TRUE(game.PlayUntil([&] { return game.IsOpen(UIPageId::RankPage); }, 1));
}
