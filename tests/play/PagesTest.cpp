// To look at the pages: PAGE_PICTURES=1 play_tests --gtest_filter='*Pages*' leaves them in out/pages/.
#include "app/account/AccountConfig.h"
#include "fleet/Flights.h"
#include "framework/localization/LocalizationHelper.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIManager.h"

#include <cstdlib>
#include <filesystem>

using namespace Airport;

namespace {

/// A page, and the taps that lead to it from the main page.
struct Way {
    UIPageId Page;
    std::vector<const char*> Taps;
};

using enum UIPageId;
const Way Ways[] = {
    {MainPage, {}}, {ShopPage, {"BtnShopSystem"}}, {GoodsItemPopCommomPage, {"CoreShopPackContainer/IconButton"}},
    {AircraftListPage, {"BtnAircraftSystem"}}, {AircraftInfoPage, {"BtnAircraftSystem", "GridAircraft/Card"}},
    {FlightSchedulePage, {"BtnScheduleSystem"}}, {GachaPageV2, {"BtnGachaSystem"}},
    {DailySpecialOffersPage, {"BtnGachaSystem", "BtnKeyPack"}}, {OrderPage, {"BtnOrderSystem"}},
    {DoubleIncomePage, {"_btnDoubleIncomePage"}}, {ChapterTaskPage, {"_btnQuests"}},
    {GameLevelSwitchPage, {"_btnLevelSwitch"}}, {BattlePassPage, {"_btnSeasonPass"}},
    {SevenDaySignInPage, {"_btnSevenDaySignIn"}}, {NoviceThreeDaySignInPage, {"_btnNoviceThreeDaySignIn"}},
    {OnlineDurationPage, {"_btnOnlineDuration"}}, {TurntablePage, {"_btnTurntable"}}, {RankPage, {"_btnRank"}},
    {RankRewardTipsPopPage, {"_btnRank", "BtnRankTips"}}, {ChangeNamePop, {"_btnRank", "PlayerRankCell/ReNameBtn"}},
    {PlayerInfoPage, {"_btnRank", "PlayerRankCell"}}, {DataStatisticsPage, {"dataStatisticsSystemBtn"}},
    {SettingPage, {"_btnSetting"}}, {GrowthFundPage, {"btnGrowthFund"}}, // last: the back key doesn't leave it
};

void GoHome(TestGame& game)
{
    for (int presses = 0; presses < 10 && !game.IsIn(AppStateId::Sim_MainPageState); ++presses) {
        game.PressBack();
        game.Play(1);
    }
}

void ExpectEveryLabelFits(const SceneObject& page)
{
    for (const Label* label : page.AllBelow<Label>()) {
        if (!label->IsWorking() || label->Wrap)
            continue;
        const float shrinking = label->SmallestSize > 0 ? std::min(label->SmallestSize / label->Size(), 1.f) : 1;
        EXPECT_LE(label->PreferredWidth() * shrinking, label->Object().Get<UiRect>()->Width() + 1)
            << label->Object().Name() << ": " << label->Text();
    }
}

class Pages : public testing::TestWithParam<std::string> { };

} // namespace

TEST_P(Pages, OpenFromTheMainPageWithLabelsThatFit)
{
    const bool takesPictures = std::getenv("PAGE_PICTURES") != nullptr;
    TestGame game({.Host = {.Kind = takesPictures ? HostKind::Offscreen : HostKind::Headless},
        .BeforeLaunch = [](Host&) { AccountConfig::Instance().InAppReviewPopLevelList.clear(); },
        .Save = "first-map-finished",
        .HasGiftPopUps = true});
    LocalizationHelper::SetCurrentLanguage(GetParam());
    LoadSchedule({{Terminal1, {111, 112, 121}}});
    game.ReachRating(120);
    for (int second = 0; second < 40; ++second) { // guides and pop-ups have their turn
        game.Play(1);
        GoHome(game);
    }

    for (const Way& way : Ways) {
        SCOPED_TRACE(ToString(way.Page));
        GoHome(game);
        for (const char* button : way.Taps)
            game.Tap(button);
        game.Play(1);

        ASSERT_TRUE(game.IsOpen(way.Page));
        ExpectEveryLabelFits(game.App().UIManager().GetPage(way.Page)->Object());
        if (takesPictures) {
            std::filesystem::create_directories("out/pages");
            game.SavePicture("out/pages/" + ToString(way.Page) + "-" + GetParam() + ".png");
        }
    }
}

INSTANTIATE_TEST_SUITE_P(InEachLanguage, Pages, testing::Values("en", "zh-Hant"));
