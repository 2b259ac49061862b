#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/pages/GlobalRatingUpPage.h"
#include "app/pages/widgets/BroadcastScrollBanner.h"
#include "app/states/SimLevelSwitchState.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Text.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Device.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/UiRect.h"
#include "sim/SimManager.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/messages/MainPageTipsEvent.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

/// Raises the global rating as the simulation does: silently, leaving the news to the star.
class ExtraStars final : public IGlobalRatingProvider {
public:
    void AddOne(TestGame& game)
    {
        if (_stars == 0)
            game.Account().RegisterGlobalRatingProvider(*this);
        ++_stars;
        game.Account().EvaluateGlobalRating(/*sendRatingChangeEvent=*/false);
        auto& page = game.App().UIManager().OpenPage(UIPageId::GlobalRatingUpPage).As<GlobalRatingUpPage>();
        page.SetEndTarget(game.App().CurrencyEffectHelper->GetGlobalRatingTarget());
    }

private:
    int GetRating() const override { return _stars; }
    std::string GetProviderName() const override { return "Extra"; }
    void OnGMConsoleDraw() override { }

    int _stars = 0;
};

/// Where the top bar's two blocks begin and end, in pixels from the left.
std::pair<float, float> SpanOfTopBar()
{
    const auto placeOf = [](std::string_view path) { return Ui::Find(path)->Get<UiRect>()->ScreenRect(); };
    return {placeOf("rectRank").Min.x, placeOf("rectInfoArea").Max.x};
}

} // namespace

TEST(TopBar, ShowsTheClockAndFollowsThePowerOfAnUpgrade)
{
    TestGame game;
    SimManager& sim = game.App().SimManager();
    const std::string madeBefore = game.Text("powerGeneratedText");

    game.Tap("powerAddBtn");
    game.Tap("BtnUpgrade");
    game.Play(1.5f);

    EXPECT_NE(game.Text("powerGeneratedText"), madeBefore);
    EXPECT_EQ(game.Text("powerGeneratedText"), std::to_string(sim.TotalPowerGenerationCache()));
    EXPECT_EQ(game.Text("powerCostText"), std::to_string(sim.TotalElectricityConsumptionCache()));

    AppStateMachine::Instance().GoTo(AppStateId::SimLevelSwitchState, false, SimLevelSwitchState::StateParam::New(2));
    game.FinishLaunch();
    EXPECT_EQ(game.Text("powerGeneratedText"), "25"); // the second map has its own power
    EXPECT_EQ(game.Text("timeText"), Fill("08:{0:00}", sim.SimTimeMinute()));
}

TEST(TopBar, ACounterWaitsForTheFirstFlyingIcon)
{
    TestGame game;
    bool hasLanded = false;
    game.Account().AddCurrency(GameCurrencyType::Diamond, 1200, /*isSendMessage=*/false);
    game.App().CurrencyEffectHelper->FlyItem(GameCurrencyType::Diamond, {.OnDataChange = [&] { hasLanded = true; }});

    game.Play(0.4f);
    EXPECT_EQ(game.Text("TopInfoPage/Diamonds"), "50");

    ASSERT_TRUE(game.PlayUntil([&] { return hasLanded; }, 3));
    game.Play(1.1f);
    EXPECT_EQ(game.Text("TopInfoPage/Diamonds"), "1,250");

    game.Tap("btnCurrencyPanel");
    game.Tap("btnCurrencyPanel");
    EXPECT_FALSE(game.IsShown("resPanel")) << "its button closes it too";
    game.Tap("btnCurrencyPanel");
    EXPECT_EQ(game.Text("resPanel/Tickets"), "5");
    game.Tap("btnCloseResourcePanel");
    EXPECT_FALSE(game.IsShown("resPanel"));
}

TEST(TopBar, OneBackKeyFoldsItAndTheNextLeavesThePage)
{
    TestGame game;
    game.Tap("BtnAircraftSystem");
    game.Tap("btnCurrencyPanel");

    game.PressBack();
    EXPECT_FALSE(game.IsShown("resPanel"));
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_AircraftListPage));

    game.PressBack();
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
}

TEST(TopBar, ItsAddButtonsLeadToTheShopAlsoAfterAStepToTheNextZone)
{
    TestGame game;
    game.Tap("powerAddBtn");
    game.Tap("btnSwitchLeft");
    game.Play(1);

    game.Tap("TopInfoPage/Diamonds/addBtn");

    EXPECT_TRUE(game.IsIn(AppStateId::ShopPageState));
}

TEST(TopBar, OnAWideScreenItGathersOverAFeaturePageWhileTheButtonsLeave)
{
    TestGame game({.Host = {.ScreenWidth = 1920, .ScreenHeight = 2340}});

    game.Tap("_btnSetting");
    game.Play(0.6f);
    EXPECT_EQ(SpanOfTopBar(), std::pair(420.0f, 1920 - 446.0f));
    EXPECT_GE(Ui::Find("_btnSetting")->Get<UiRect>()->ScreenRect().Min.x, 1920);

    game->Device().ScreenWidth = 1080; // the player makes the window narrower
    game.Step();
    EXPECT_EQ(SpanOfTopBar(), std::pair(0.0f, 1080 - 26.0f));

    game->Device().ScreenWidth = 1920;
    game.PressBack();
    game.Play(0.6f);
    EXPECT_EQ(SpanOfTopBar(), std::pair(0.0f, 1920 - 26.0f));
    EXPECT_TRUE(Ui::Press("_btnSetting"));
}

TEST(TopBar, TheBannerRunsThroughItsTextsWithoutAJump)
{
    TestGame game;
    auto& banner = *Ui::Find("broadcastScroll")->Get<BroadcastScrollBanner>();
    banner.SetData({"One", "Two, a text that is longer than the banner is wide", "Three"});
    banner.ReloadData();
    banner.ScrollSpeed = 600;
    const auto leftEdgeOf = [](std::string_view label) { return Ui::Find(label)->Get<UiRect>()->WorldRect().Min.x; };

    for (const char* next : {"Two", "Three", "One"}) {
        float edgeBefore = 0;
        ASSERT_TRUE(game.PlayUntil(
            [&] {
                if (game.Text("TextFirst").starts_with(next))
                    return true;
                edgeBefore = leftEdgeOf("TextSecond");
                return false;
            },
            5));
        EXPECT_NEAR(leftEdgeOf("TextFirst"), edgeBefore - 600 * TestGame::FrameSeconds, 0.1f) << next;
    }
}

TEST(TopBar, TheBannerChangesItsLanguageAtOnce)
{
    TestGame game;
    LocalizationHelper::SetCurrentLanguage("zh-Hant");
    EXPECT_EQ(game.Text("TextFirst"), UiUtility::GetText("UI_TopInfoPage_ScrollerCurrentVuda", 1));
}

TEST(RatingUp, TheFirstStarAnnouncesTheRatingAndFreesTheScreen)
{
    ExtraStars stars;
    TestGame game;
    const int before = game.Account().GlobalRating();

    stars.AddOne(game);
    game.Play(0.4f);
    EXPECT_EQ(game.Text("textCurrentSimLevelScore"), std::to_string(before));
    EXPECT_FALSE(Ui::Press("btnCurrencyPanel"));
    EXPECT_NEAR(glm::distance(Ui::Find("rectParticleEndPoint")->Position(), Ui::Find("rectExp")->Position()), 0, 0.1f);

    ASSERT_TRUE(
        game.PlayUntil([&] { return game.Text("textCurrentSimLevelScore") == std::to_string(before + 1); }, 0.3f));
    EXPECT_TRUE(game.IsOpen(UIPageId::GlobalRatingUpPage));
    EXPECT_TRUE(Ui::Press("btnCurrencyPanel"));
}

TEST(RatingUp, ASecondRiseAtAnyMomentIsAnnouncedAndThePageCloses)
{
    ExtraStars stars;
    TestGame game;

    for (int framesBetween = 0; framesBetween < 48; ++framesBetween) {
        stars.AddOne(game);
        game.Step(framesBetween);
        stars.AddOne(game);

        ASSERT_TRUE(game.PlayUntil([&] { return !game.IsShown("GlobalRatingUpPage"); }, 3)) << framesBetween;
        ASSERT_EQ(game.Text("textCurrentSimLevelScore"), std::to_string(game.Account().GlobalRating()))
            << framesBetween;
    }
}

TEST(RatingHelp, ItsIllustrationsLoopAndStartAnewWithEachVisit)
{
    TestGame game;
    game.Tap("btnPlayInfo");
    game.Play(2.2f);
    EXPECT_EQ(game.Text("textTopRating"), "100%");
    EXPECT_EQ(game.Text("textButtonRating"), "2");

    game.PressBack();
    EXPECT_TRUE(game.IsIn(AppStateId::Sim_MainPageState));
    game.Tap("btnPlayInfo");
    EXPECT_EQ(game.Text("textTopRating"), "0%");
    EXPECT_EQ(game.Text("textButtonRating"), "1");

    game.Play(2.2f);
    EXPECT_EQ(game.Text("textButtonRating"), "2");
    game.Play(1);
    EXPECT_EQ(game.Text("textButtonRating"), "1");
}

TEST(MainPage, TheLockedDockEntryOnlySaysSo)
{
    TestGame game;

    game.Tap("BtnComingSoon");
    game.Play(0.5f);

    EXPECT_EQ(game.Text("HintToastPage/DescriptionText"), "Coming soon");
    EXPECT_FALSE(game.IsShown("BtnComingSoon/_selectedImage"));
}

TEST(MainPage, ATipShowsItsOwnCountAndLeavesWhenNobodyWaitsAnyMore)
{
    TestGame game;
    EXPECT_FALSE(game.IsShown("_mainBtn"));

    MessageSystem::Send(MainPageTipsEvent{.Type = MainPageTipType::Managers, .TipsNumber = 2});
    game.Play(0.5f);
    EXPECT_EQ(game.Text("ManagerTip/_tipNumberText"), "2");
    EXPECT_FALSE(game.IsShown("PostponeTip/_mainBtn"));

    game.Tap("ManagerTip/_mainBtn");
    game.Play(0.5f);
    EXPECT_FALSE(game.IsShown("_mainBtn"));
}

TEST(MainPage, ATipLeadsTheCameraToADozingClerkAndMarksThePlaceUntilTheyWake)
{
    TestGame game;
    const Vec3 place{-20, 0, 30};
    UIManager& ui = game.App().UIManager();
    auto& bubble = ui.OpenWorldUI(WorldUIId::CrowdInteractionBubble, game.Make(R"({ "at": [-20, 0, 30] })"));
    bubble.As<CrowdInteractionBubble>().EnterPostpone();

    game.Tap("PostponeTip/_mainBtn");
    game.Play(2);

    const Ref<SceneObject> arrow = game->Scenes().Named("Arrow");
    ASSERT_TRUE(arrow);
    EXPECT_LT(glm::distance(arrow->Position(), place + Vec3(0.9f, 2, -0.9f)), 0.01f);
    EXPECT_LT(glm::distance(Vec2(Camera::Main()->WorldToScreen(place)), Vec2(540, 1170)), 5);

    ui.CloseWorldUI(bubble);
    EXPECT_FALSE(arrow);
}
