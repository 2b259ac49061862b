#include "app/sdk/SdkAdManager.h"
#include "config/rows/PushTimings.h"
#include "crowd/Crowd.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "framework/time/AppTimeUtil.h"
#include "gacha/GachaConfig.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/BoostPages.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/host/Clock.h"
#include "progression/guides/TutorialManager.h"
#include "records/GameRecord.h"
#include "shop/GoodsItemManager.h"
#include "shop/ShopPages.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

#include <gtest/gtest.h>

#include <limits>

using namespace AppLogic;
using InvestState = AdditionalFeatureControllerInvest::InvestState;

namespace {

constexpr int Hour = 3600;

GameAdditionalFeatureManager& Boosts()
{
    return GameAdditionalFeatureManager::Instance();
}

int ExtraCash()
{
    return SimManager::Instance().EvaluateExtraCashAmount();
}

/// An airport at this rating with videos to show and no guests coming, so that only the boosts move the cash.
struct QuietGame : TestGame {
    explicit QuietGame(int rating, TestGameOptions options = {}) : TestGame(std::move(options))
    {
        TutorialManager::Instance().SetPauseCrowdSpawner(true);
        SetBalance(GameCurrencyType::AdTicket, 0);
        ReachRating(rating);
        PlayUntil(&SdkAdManager::IsRewardVideoReady);
        Play(2);
    }

    void EndVideo(PhoneOutcome outcome = PhoneOutcome::Succeeds)
    {
        ASSERT_TRUE(PlayUntil([&] { return Phone().HasQuestion(); }, 1));
        Tap(outcome == PhoneOutcome::Succeeds ? "BtnPhoneAccept" : "BtnPhoneClose");
        Play(1);
    }

    void Take(const std::string& slot)
    {
        Tap(slot + "/btn");
        Tap("adEventBtn");
    }
};

} // namespace

TEST(Boosts, ExtraCashPaysForAWatchedVideoOnlyAndCoolsDownEitherWay)
{
    QuietGame game(19);
    auto& boost = Boosts().ExtraCashController;
    EXPECT_FALSE(game.IsShown("ExtraCash/btn") || boost.TriggerFeature());
    game.ReachRating(20);
    const int64_t cash = game.Cash();

    game.Take("ExtraCash");
    game.EndVideo(PhoneOutcome::Refused);
    EXPECT_EQ(game.Cash(), cash);
    EXPECT_NEAR(boost.CDSecondsLeft(), 420, 3);
    EXPECT_FALSE(game.IsShown("ExtraCash/btn") || boost.TriggerFeature());

    boost.SetReady();
    game.Take("ExtraCash");
    game.EndVideo();
    game.KillAndRestart();
    EXPECT_EQ(game.Cash(), cash + ExtraCash());
}

TEST(Boosts, DecliningCoolsDownAndTellsTheShopButAMissingVideoOrATapBesideDoesNeither)
{
    QuietGame game(30);
    int refusals = 0;
    const Subscription pushes =
        MessageSystem::Subscribe<ShopPackPushTimingEvent>([&](const ShopPackPushTimingEvent& e) {
            refusals += e.PushTimingTypeId == ShopPackPushTiming_RefuseWatchAds::TypeId;
        });
    game.Phone().HasVideo = false;
    game.Take("CrowdActorSpeedUp");
    game.Tap("CrowdActorSpeedUp/btn");
    game.Play(1);
    Ui::TapAt({5, 200});
    game.Play(1);
    EXPECT_FALSE(game.IsOpen(UIPageId::AdditionalFeaturePopPage));
    EXPECT_TRUE(Boosts().CrowdActorSpeedUpController.IsOffered());
    EXPECT_EQ(refusals, 0);

    game.Tap("CrowdActorSpeedUp/btn");
    game.Play(1);
    game.PressBack();
    EXPECT_NEAR(Boosts().CrowdActorSpeedUpController.CDSecondsLeft(), 240, 1);
    EXPECT_EQ(refusals, 1);
}

TEST(Boosts, TheGuideGivesTheFirstCashWithoutAVideo)
{
    TestGame game({.IsNewcomer = true});
    game.ReachRating(20);
    game.PlayUntil([] { return TutorialManager::IsGuideRunning(6); }, 120);
    game.Tap("ExtraCash/btn");
    game.Play(20); // a slow reader
    EXPECT_FALSE(game.IsShown("adEventBtn"));

    const int64_t cash = game.Cash();
    game.Tap("btnExtraCashFree");
    EXPECT_GE(game.Cash(), cash + ExtraCash());
    EXPECT_FALSE(game.Phone().HasQuestion() || Boosts().ExtraCashController.IsOffered());
    EXPECT_TRUE(game.PlayUntil([] { return !TutorialManager::IsGuideRunning(); }, 1));
}

TEST(Boosts, TheSpeedUpRunsAMinuteFromItsReward)
{
    QuietGame game(30);
    game.Take("CrowdActorSpeedUp");
    game.Play(10);
    EXPECT_FALSE(CrowdActor::IsInAccelerationEffect());

    game.EndVideo();
    game.Play(55);
    EXPECT_TRUE(CrowdActor::IsInAccelerationEffect() && game.IsShown("CrowdActorSpeedUp/_countDown"));
    game.Play(7);
    EXPECT_FALSE(CrowdActor::IsInAccelerationEffect() || game.IsShown("CrowdActorSpeedUp/btn"));
}

TEST(Boosts, ABusBringsThePromisedGuests)
{
    QuietGame game(44);
    int guests = 0;
    Airport::SpawnerNamed("ExtraBuses").OnSpawnEvent = [&](CrowdActor&) { ++guests; };
    game.Take("ExtraCrowdActor");
    game.EndVideo();
    game.Play(45);
    EXPECT_EQ(guests, 10);
}

TEST(Boosts, TheFreeBoxCoolsDownOnlyWhenItsDrawHasStarted)
{
    QuietGame game(74);
    GachaManagerV2& gacha = game.App().GachaManagerV2();
    auto& boost = Boosts().FreeCheatController;
    game.Phone().HasVideo = false;
    game.Tap("FreeGachaBox/btn");
    EXPECT_TRUE(game.IsShown("btnExtraCashFree") && !game.IsShown("adEventBtn")) << "the first opening is free anyway";
    UIManager::Instance().ClosePage(UIPageId::AdditionalFeaturePopPage);
    while (gacha.TryStartGachaProcessAdEvent(1, {})) { } // the draws that need no video
    const int draws = gacha.GlobalGachaTimes();
    game.Take("FreeGachaBox");
    EXPECT_EQ(boost.CDSecondsLeft(), 0);

    game.Phone().HasVideo = true;
    game.Take("FreeGachaBox");
    EXPECT_FALSE(boost.IsOffered());
    game.EndVideo();
    EXPECT_EQ(gacha.GlobalGachaTimes(), draws + 1);
    EXPECT_TRUE(gacha.IsInCinematic());
}

TEST(Boosts, TheFreeBoxNeedsTheBoxesAndADrawByVideoLeft)
{
    QuietGame game(74);
    auto& boost = Boosts().FreeCheatController;
    game.Account().SetNoAds(true);
    while (game.App().GachaManagerV2().TryStartGachaProcessAdEvent(1, {})) { }
    EXPECT_EQ(boost.GetCurrentState(), GameAdditionalFeatureState::CoolingDown);

    GachaConfig::Instance().IsOpenV2System = false;
    EXPECT_EQ(boost.GetCurrentState(), GameAdditionalFeatureState::Locked);
}

TEST(ShopBoosts, TheQuickCashPageAsksForLessOnceTheVideoHasPaid)
{
    QuietGame game(20);
    GameMessageManager::OpenQuickCashPage(ExtraCash() + 600);
    const std::string missing = game.Text("_textRequirNum");
    game.Tap("QuickCashPage/btnAdEventShopExtraCash");
    game.Play(1);
    EXPECT_EQ(game.Text("_textRequirNum"), missing);

    game.EndVideo();
    EXPECT_EQ(game.Text("_textRequirNum"), "600");
    EXPECT_EQ(game.Text("_textTimesLeft"), "4/5 today");
    EXPECT_TRUE(game.IsShown("QuickCashPage/_coolDown"));

    game.KillAndRestart(60);
    EXPECT_NEAR(Boosts().ShopExtraCashController.CDSecondsLeft(), 535, 10);
}

TEST(ShopBoosts, CashAndDiamondsAreCountedByTheDayAndSavedWithTheirCount)
{
    QuietGame game(20);
    game.PassDays();
    game.Account().SetNoAds(true);
    const int64_t diamonds = game.Diamonds();
    EXPECT_TRUE(game.HasRedDot(700));
    game.Tap("BtnShopSystem");
    game.Play(1);
    game.App().UIManager().GetPage<ShopPage>(UIPageId::ShopPage)->ScrollToCategory(4);
    game.Tap("btnFree");
    game.KillAndRestart();
    EXPECT_FALSE(game.HasRedDot(700) || Boosts().ShopDiamondController.TriggerFeature());
    EXPECT_EQ(game.Diamonds(), diamonds + 5);

    for (int taken = 0; taken < 6; ++taken) {
        EXPECT_EQ(Boosts().ShopExtraCashController.TriggerFeature(), taken < 5) << taken;
        game.KillAndRestart(601);
    }
    game.PassDays();
    EXPECT_TRUE(game.HasRedDot(700) && Boosts().ShopExtraCashController.TriggerFeature());
}

TEST(Investment, IsPaidForOnceAndCollectedAtNineNextMorning)
{
    QuietGame game(98);
    const int64_t price = SimManager::Instance().DayTotalIncomeWithoutDoubleIncome() / 24;
    game.SetBalance(GameCurrencyType::Cash, price - 1);
    game.Take("Invest");
    game.Play(1);
    EXPECT_FALSE(game.Phone().HasQuestion());
    EXPECT_EQ(game.Text("textInvestmentReward"), std::to_string(price * 30));

    game.SetBalance(GameCurrencyType::Cash, price + 7);
    game.Tap("adEventBtn");
    game.EndVideo();
    game.Play(1);
    EXPECT_EQ(game.Cash(), 7);
    EXPECT_EQ(game.Text("Invest/Value"), "100%");

    game.SetBalance(GameCurrencyType::Cash, price);
    game.SetBalance(GameCurrencyType::AdTicket, 1);
    Boosts().InvestController.TriggerFeature();
    game.PressBack();
    EXPECT_EQ(game.Balance(GameCurrencyType::AdTicket), 1);
    EXPECT_EQ(Boosts().InvestController.CDSecondsLeft(), 0) << "a running one isn't declined";

    const double now = AppTimeUtil::GetNow();
    game.KillAndRestart(AdditionalFeatureControllerInvest::GetNextDay9AmTimestamp(now) - now - 60);
    Boosts().InvestController.ClaimInvestReward();
    EXPECT_EQ(Boosts().InvestController.CurrInvestState(), InvestState::Investing);
    EXPECT_NEAR(Boosts().InvestController.SecondsToReward(), 60, 10);

    game.PassDays();
    EXPECT_EQ(game.Text("Invest/Value"), "3000%");
    game.Tap("Invest/btn");
    game.Play(1);
    const int64_t cash = game.Cash();
    game.Tap("btnClaimInvestReward");
    EXPECT_NEAR(Boosts().InvestController.CDSecondsLeft(), 600, 1);
    game.KillAndRestart();
    EXPECT_EQ(game.Cash(), cash + price * 30);
    EXPECT_EQ(Boosts().InvestController.CurrInvestState(), InvestState::NotStarted);
}

TEST(Investment, BringsAtMostTwiceTheOfferOfTheMapThatPays)
{
    QuietGame game(98, {.Save = "first-map-finished"});
    game.Take("Invest");
    game.EndVideo();
    game.PressBack();
    game.SwitchMap(2);
    game.Play(2);
    game.Tap("Invest/btn");
    game.Play(1);
    EXPECT_TRUE(game.IsShown("objPaysMoreElsewhere")) << "while it grows";
    game.PressBack();
    game.PassDays(2);
    const int64_t offer = SimManager::Instance().DayTotalIncomeWithoutDoubleIncome() / 24 * 30;
    ASSERT_GT(offer, 0);

    game.Tap("Invest/btn");
    game.Play(1);
    const int64_t cash = game.Cash();
    EXPECT_EQ(game.Text("textInvestmentReward"), std::to_string(2 * offer));
    EXPECT_TRUE(game.IsShown("objPaysMoreElsewhere"));
    game.Tap("btnClaimInvestReward");
    EXPECT_EQ(game.Cash(), cash + 2 * offer);
}

TEST(Investment, IsNotLockedByAClockThatWasAhead)
{
    QuietGame game(98);
    game.SetBalance(GameCurrencyType::Cash, 1'000'000);
    game.Take("Invest");
    game.EndVideo();
    game.KillAndRestart(-30 * 24 * Hour);
    game.PassDays(2);
    EXPECT_EQ(Boosts().InvestController.CurrInvestState(), InvestState::UnClaimInvestReward);
}

TEST(Investment, DoesNotStartWhenTheCashHasGoneDuringTheVideo)
{
    QuietGame game(98);
    game.SetBalance(GameCurrencyType::Cash, 1'000'000);
    game.Take("Invest");
    game.SetBalance(GameCurrencyType::Cash, 1);
    game.EndVideo();
    EXPECT_EQ(Boosts().InvestController.CurrInvestState(), InvestState::NotStarted);
}

TEST(Investment, CostsWhatThePageSaidWhenTheVideoBegan)
{
    QuietGame game(98);
    const int64_t price = Boosts().InvestController.InvestmentBase();
    game.SetBalance(GameCurrencyType::Cash, 3 * price);
    game.Take("Invest");
    GameAdditionalFeatureConfig::Instance().InvestMultiple *= 2;
    game.EndVideo();
    EXPECT_EQ(game.Cash(), 2 * price);
}

TEST(Investment, NineOClockIsTheDevices)
{
    TestHost host;
    constexpr double Midnight = 20'000 * 24.0 * Hour;
    for (const int offset : {0, 8 * Hour, -5 * Hour}) {
        host->Clock().SetUtcOffset(offset);
        const double local = Midnight - offset;
        EXPECT_EQ(AdditionalFeatureControllerInvest::GetNextDay9AmTimestamp(local - 60), local + 9 * Hour);
        EXPECT_EQ(AdditionalFeatureControllerInvest::GetNextDay9AmTimestamp(local + 60), local + 33 * Hour);
    }
}

TEST(Investment, TheMarkerFollowsTheChart)
{
    const Vec2 chart[] = {{0, 0}, {100, 50}, {200, 200}};
    for (const auto& [share, point] : {std::pair{-1.f, chart[0]}, {0.75f, Vec2{150, 125}}, {1.f, chart[2]}})
        EXPECT_EQ(AdditionalFeatureInvestPage::GetCurrentValueGetPoint(chart, share), point);
}

TEST(Boosts, AnOldRecordIsTakenOverAndAnAbsurdOneMended)
{
    TestGame game;
    GameRecord record;
    record.GameAdditionalFeatureSystemRecordObsolete.ExtraCashRecord.ShopTriggerTimesInDay = 2;
    Boosts().Load(record);
    EXPECT_EQ(Boosts().ShopExtraCashTriggeredTimes(), 2);
    EXPECT_TRUE(Boosts().InvestRewardClaimed());

    Boosts().Save(record);
    GameAdditionalFeatureSystemRecord& saved = record.GameAdditionalFeatureSystemRecord;
    saved.ExtraCashRecord = {.ShopTriggerTimesInDay = -9, .ShopExtraCashLastTriggerTimeStamp = 1e300};
    saved.InvestRecord = {.LastInvestTimeStamp = std::numeric_limits<double>::quiet_NaN(), .InvestmentBase = INT64_MAX};
    Boosts().Load(record);
    EXPECT_EQ(Boosts().ShopExtraCashTriggeredTimes(), 0);
    EXPECT_NEAR(Boosts().ShopExtraCashController.CDSecondsLeft(), 600, 1);
    EXPECT_NEAR(Boosts().InvestLastInvestTimeStamp(), AppTimeUtil::GetLocalNow(), 1);
    EXPECT_LT(Boosts().InvestController.InvestmentReward(), SimManager::Instance().DayTotalIncome() * 4);
}

TEST(Boosts, ExtraStarsNeedTheThirdLevelOfARunningSeason)
{
    QuietGame game(0, {.Save = "first-map-finished"});
    BattlePassManager& passes = game.App().BattlePassManager();
    EXPECT_FALSE(game.IsShown("ExtraBattlePassStar/btn"));
    passes.TryCurrBattlePassLevelUp(3 - passes.GetCurrBattlePassLevel());
    game.Take("ExtraBattlePassStar");
    game.EndVideo();

    const auto dropStars = [&] {
        for (int guest = 0; guest < 500; ++guest)
            passes.TrySpawnStar(SimManager::Instance().DevZoneControllers().Get(102));
        game.Play(15);
        return passes.GetBattlePassStars(102).size();
    };
    EXPECT_EQ(dropStars(), 0) << "they collect themselves";
    game.Play(47);
    EXPECT_GT(dropStars(), 0);

    game.KillAndRestart();
    game.Play(2);
    EXPECT_TRUE(game.IsShown("ExtraBattlePassStar/btn"));
    game.SwitchMap(2);
    game.Play(2);
    EXPECT_FALSE(game.IsShown("ExtraBattlePassStar/btn"));
}
