/*
 * Sends messages to a launched TestGame the way game code does, through GameMessageManager,
 * MessageSystem events, UIManager or the hint manager, and reads back the texts that stand on the
 * screen. Toasts and bars wait for their turn, dialogs replace the one before, and hints depend on
 * a state or a cooldown, so most checks turn on the order of the calls and the time played between
 * them. Table rows such as the aircraft must be handed over with the options, before the game
 * launches.
 */
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/host/Clock.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialManager.h"
#include "shop/ShopUIConfig.h"
#include "sim/SimEvents.h"
#include "support/TestGameTables.h"
#include "support/TestHostUi.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/messages/BulletBar.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/messages/NetWorkWaitingPage.h"
#include "ui/pages/UIManager.h"
#include "ui/widgets/CommonPopPage.h"

#include <gmock/gmock.h>

using namespace AppLogic;
using testing::ElementsAre;

namespace {

// The rows and rewards below refer to it by the id 1, and the refund is found by its quality,
// Rare.
const AircraftInfo Heron{.Id = 1,
    .QualityType = AircraftQualityType::Rare,
    .NameIdt = "Heron",
    .DefaultAircraftImagePath = "pictures/icons/plane"};

/// The texts of the hint toast, in the order in which they show.
std::vector<std::string> ToastsWithin(TestGame& game, float seconds)
{
    // The condition returns false throughout, so PlayUntil serves as a loop over the frames and
    // runs for the full time. A text is noted only when it differs from the last one, so a toast
    // that stays for many frames counts once; the same text twice in a row would too.
    std::vector<std::string> seen;
    game.PlayUntil(
        [&] {
            if (game.IsShown("HintToast") && (seen.empty() || seen.back() != game.Text("HintToast")))
                seen.push_back(game.Text("HintToast"));
            return false;
        },
        seconds);
    return seen;
}

std::vector<std::string> ShownTips(TestGame& game)
{
    std::vector<std::string> amounts;
    // Bars that are out of use stay in the scene but inactive, so they are left out.
    for (const BulletBar* bar : game->Scenes().All<BulletBar>(Inactive::No))
        amounts.push_back(bar->Tip_PropertyValueText->Text());
    return amounts;
}

TEST(Toasts, ShowOneAfterTheOtherWithoutRepeats)
{
    TestGame game;
    // This one shows at once and the rest wait. The second is dropped because it bears the id of
    // the shown one, the fourth because another without an id already waits.
    GameMessageManager::AddHintToast({.Description = "first", .MessageId = 7});
    GameMessageManager::AddHintToast({.Description = "same id as the shown one", .MessageId = 7});
    GameMessageManager::AddHintToast({.Description = "second"});
    GameMessageManager::AddHintToast({.Description = "no id, like the waiting one"});
    GameMessageManager::AddHintToast({.Description = "third", .MessageId = 8});
    // With the game's time standing still, toasts must come and go in real time.
    game->Clock().SetTimeScale(0);

    EXPECT_THAT(ToastsWithin(game, 6), ElementsAre("first", "second", "third"));
    EXPECT_FALSE(game.IsShown("HintToast"));
}

TEST(Toasts, FollowTheLanguageAndLetTapsThrough)
{
    TestGame game;
    // One toast is given by a text key and the other by finished words, so only the first can
    // change with the language.
    GameMessageManager::AddHintToast({.DescriptionIdt = "General_UpgradeFail"});
    GameMessageManager::AddAccomplishedToast({.Title = "Well done"});
    const std::string english = game.Text("HintToast");

    LocalizationHelper::SetCurrentLanguage("zh-Hant");

    EXPECT_NE(game.Text("HintToast"), english);
    EXPECT_EQ(game.Text("AccomplishedToast"), "Well done");
    // Both toasts are still up, so the press reaches the button through them.
    EXPECT_TRUE(Ui::Press("_btnSetting"));
}

TEST(MessageBars, WaitForAFreeBarAndAreDiscardedWhileTheMainPageIsAway)
{
    TestGame game;
    // There are three bars, so the fourth tip has to wait for one to come free. It isn't lost: it
    // shows after the 3 seconds.
    for (const int amount : {10, 20, 30, 4000})
        MessageSystem::Send(TipSettlementEvent{amount});
    EXPECT_THAT(ShownTips(game), ElementsAre("10", "20", "30"));
    EXPECT_GE(Ui::Find("bulletBarListTips")->Get<UiRect>()->Position().y, Ui::Find("Foot")->Get<UiRect>()->Size().y)
        << "the quest entry covers them";
    game.Play(3);
    EXPECT_THAT(ShownTips(game), ElementsAre("4,000"));

    // A tip that comes while the main page is closed isn't kept for its return. Both page calls go
    // without animation, so the page is fully away when the event is sent.
    UIManager::Instance().ClosePage(UIPageId::MainPage, false);
    MessageSystem::Send(TipSettlementEvent{50});
    UIManager::Instance().OpenPage(UIPageId::MainPage, false);
    game.Play(3);
    EXPECT_THAT(ShownTips(game), ElementsAre());
}

TEST(MessageBars, TellOfAFlightsEarnings)
{
    TestGame game(WithRows<AircraftInfo>("TbAircraft", {Heron}));
    // The terminal doesn't exist, which must not stop the bar: the index falls back to 0 and the
    // rest is filled in from the aircraft's row. No tip bar may show for it.
    MessageSystem::Send(AircraftActionEarningEventData{.AircraftId = 1, .TerminalId = 404, .FinalCash = 12'500});

    EXPECT_EQ(game.Text("Aircraft_IndexText"), "0") << "no such terminal";
    EXPECT_EQ(game.Text("Aircraft_DescriptionText"), "Heron");
    EXPECT_EQ(game.Text("Aircraft_PropertyValueText"), "12,500");
    EXPECT_FALSE(game.IsShown("Tip_MainUi"));
}

TEST(MessageDialog, AnswersOnceAndEndsEveryQuestion)
{
    TestGame game;
    std::string story;
    const auto ask = [&](const std::string& name, bool isShowCancel) {
        // Each callback owns its finished line, because it runs after ask has returned and name is
        // gone. Only story is taken by reference.
        const auto note = [&, name](const char* what) { return [&, line = name + what] { story += line; }; };
        GameMessageManager::OpenMessageDialogPage({.Content = name,
            .IsShowCancel = isShowCancel,
            .OnConfirm = note(" yes, "),
            .OnCancel = note(" no, "),
            .OnClose = note(" closed; ")});
    };

    ask("a", true);
    // Asking again while "a" is open ends that question with OnClose alone: nobody answered it.
    ask("b", true);
    EXPECT_EQ(game.Text("ConfirmText"), UiUtility::GetText("Ui_MessageDialog_Confirm"));
    game.Tap("ConfirmButton");
    // The dialog is on its way out and takes no second answer, or "b yes" would stand twice in the
    // story.
    EXPECT_FALSE(Ui::Press("ConfirmButton"));
    // Asked while the dialog of "b" is still closing, and it must open all the same.
    ask("c", false);
    game.Play(0.5f);
    EXPECT_FALSE(game.IsShown("CancelButton"));
    // Without a cancel button the back key still counts as a no, followed by the close.
    game.PressBack();

    EXPECT_EQ(story, "a closed; b yes, b closed; c no, c closed; ");
    EXPECT_FALSE(game.IsOpen(UIPageId::MessageDialogPage));
    // The back key was used up by the dialog and didn't reach the page below.
    EXPECT_TRUE(game.IsOpen(UIPageId::MainPage));
}

TEST(MessageDialog, CentresOnlyASingleLine)
{
    TestGame game;
    // The alignment is read right after opening, with no frame in between, so it has to be settled
    // within the call.
    const auto alignmentOf = [](std::string content) {
        GameMessageManager::OpenMessageDialogPage({.Content = std::move(content)});
        return Ui::Find("ContentText")->Get<Label>()->Align;
    };

    // The long text comes first, so the short one also proves that a dialog shown again doesn't
    // keep the earlier alignment.
    EXPECT_EQ(alignmentOf("A sentence that is far too long to stand on one line of the dialog."), Alignment::Left);
    EXPECT_EQ(alignmentOf("A short one that fits."), Alignment::Centre);
}

TEST(CommonPopPage, RunsTheActionOfItsButtonOrOfTheBackKey)
{
    TestGame game;
    std::string story;
    // The return type is spelled out to hand back the page itself; plain auto would try to copy
    // it.
    const auto open = []() -> auto& {
        return UIManager::Instance().OpenPage(UIPageId::CommonPopPage).As<CommonPopPage>();
    };

    open().SetData("Which?", "One", "Two", [&] { story += "one "; }, [&] { story += "two "; });
    game.Tap("Button2");
    open().SetData("Done", "OK", [&] { story += "ok"; });
    // The question before used both buttons, so the single-button form has to hide the second one
    // again.
    EXPECT_FALSE(game.IsShown("Button2"));
    // With one button left, the back key runs that button's action and closes the page.
    game.PressBack();

    EXPECT_EQ(story, "two ok");
    EXPECT_FALSE(game.IsOpen(UIPageId::CommonPopPage));
}

TEST(WaitingPage, GivesUpAfterItsRealSeconds)
{
    TestGame game;
    // Game time runs eight times as fast, so 4.8 real seconds are 38.4 in the game. The page must
    // still block the button then, and let go by 5.4 real seconds.
    game->Clock().SetTimeScale(8);
    UIManager::Instance().OpenPage(UIPageId::NetWorkWaitingPage).As<NetWorkWaitingPage>().SetMaxTime(5);

    game.Play(4.8f);
    EXPECT_FALSE(Ui::Press("_btnSetting"));
    game.Play(0.6f);
    EXPECT_TRUE(Ui::Press("_btnSetting"));
}

TEST(RewardsDialog, ShowsNewAircraftApartFromEverythingElse)
{
    TestGame game(WithRows<AircraftInfo>("TbAircraft", {Heron}));
    {
        auto aircraft = std::make_shared<GameItemAircraft>();
        aircraft->AircraftId = 1;
        // The sign-in item has no view of its own: it is reported as an error by name, and the
        // other rewards still show.
        GameMessageManager::OpenRewardsDialogPage({.RewardCurrencies = {{GameCurrencyType::Gold, 12'000}},
            .RewardItems = {
                aircraft, std::make_shared<GameItemNoviceThreeDaySignIn>(), std::make_shared<GameItemNoAd>()}});
    }
    EXPECT_TRUE(game.TookError("GameItemNoviceThreeDaySignIn"));
    EXPECT_EQ(game.Text("AircraftScroller/textName"), "Heron") << "new, since nothing says that it was owned";
    EXPECT_EQ(game.Text("ItemOrCurrencyScroller/NoAds"), "No ads");
    EXPECT_EQ(game.Text("ItemOrCurrencyScroller/textValue"), "12,000");

    // Opened while the first rewards are still up, so the aircraft and the NoAds entry have to be
    // cleared away.
    GameMessageManager::OpenRewardsDialogPage({.RewardCurrencies = {{GameCurrencyType::Diamond, 5}}});
    EXPECT_FALSE(game.IsShown("AircraftScroller") || game.IsShown("NoAds"));
    EXPECT_EQ(game.Text("ItemOrCurrencyScroller/textValue"), "5");
    game.Tap("RewardsDialogPage/BtnConfirm");
    EXPECT_FALSE(game.IsOpen(UIPageId::RewardsDialogPage));
}

TEST(RewardsDialog, ShowsARefundForAnOwnedAircraftAndNamesManagersAndPasses)
{
    const auto fleet = WithRows<AircraftInfo>("TbAircraft", {Heron});
    const auto refunds = WithRows<GachaDuplicateRefundInfo>(
        "TbGachaDuplicateRefund", {{AircraftQualityType::Rare, {GameCurrencyType::AircraftFragmentRare, 1500}}});
    // The options hold a single hook, so this one runs those of both tables. They are captured by
    // reference and declared first, which keeps them alive through the launch.
    TestGame game({.BeforeLaunch = [&](Host& host) {
        fleet.BeforeLaunch(host);
        refunds.BeforeLaunch(host);
    }});
    ShopUIConfig::Instance().AssistantInfoDict[7].NameIdt = "Mabel";
    auto aircraft = std::make_shared<GameItemAircraft>();
    aircraft->AircraftId = 1;
    auto manager = std::make_shared<GameItemAssistant>();
    manager->AssistantId = 7;
    auto pass = std::make_shared<GameItemBattlePass>();
    pass->BattlePassType = 2;

    // The two lists go by the same index: the true at index 1 belongs to the aircraft.
    GameMessageManager::OpenRewardsDialogPage(
        {.RewardItems = {manager, aircraft, pass}, .DuplicateRefunds = {false, true, false}});

    // The refunded aircraft appears as currency instead, with the 1500 that the table gives for
    // Rare.
    EXPECT_FALSE(game.IsShown("AircraftScroller"));
    EXPECT_EQ(game.Text("Currency/textValue"), "1,500");
    EXPECT_EQ(game.Text("Assistant/TextName"), "Mabel");
    EXPECT_EQ(game.Text("BattlePass/textValue"), "Luxury Pass X1");
    EXPECT_TRUE(game.TookError("BattlePassType:2")) << "no picture is configured for it";
}

// Brings one hint of each kind into the game's table: a permanent one that follows a state, and a
// one-time one with a cooldown. The component trees in the tests repeat the ids 800 and 801 as
// plain numbers, so they have to change together with these constants.
class Hints : public testing::Test {
protected:
    static constexpr int Dot = 800, Line = 801;

    static std::vector<OneOf<GameUIHintBase>> Rows()
    {
        auto dot = std::make_shared<PermanentHint>();
        dot->Id = Dot;
        auto line = std::make_shared<OneTimeHint>();
        line->Id = Line;
        line->HintIdt = "Look here";
        line->CoolDownSeconds = 600;
        return {dot, line};
    }

    // Declared before Manager, which is a reference into it; members are set up in this order.
    TestGame Game{WithRows("TbGameUIHint", Rows())};
    GameUIHintManager& Manager = Game.App().GameUIHintManager();
};

TEST_F(Hints, ARedDotShowsItsStateExceptDuringAGuide)
{
    // Set before the component exists, so the dot must fetch its state when it is made and not
    // only hear of changes.
    Manager.SetPermanentStateHint(Dot, true);
    const SceneObject& dot = *Game.Make(R"({ "components": { "UIHintPermanent": { "HintId": 800 } },
        "children": [ { "name": "ObjControlled", "active": false } ] })")
                                  .Child("ObjControlled");
    EXPECT_TRUE(dot.IsActive());

    // The guide only hides the dot. The state is kept, so the end of the guide brings it back
    // without another call.
    MessageSystem::Send(GuideStartEvent{});
    EXPECT_FALSE(dot.IsActive());
    MessageSystem::Send(GuideEndEvent{});
    EXPECT_TRUE(dot.IsActive());
    Manager.SetPermanentStateHint(Dot, false);
    EXPECT_FALSE(dot.IsActive());

    // Setting a state on a one-time hint has no effect.
    Manager.SetPermanentStateHint(Line, true);
    EXPECT_FALSE(Manager.GetPermanentHintState(Line));
}

TEST_F(Hints, ABubblePopsForTwoSecondsAndThenCoolsDown)
{
    const SceneObject& bubble =
        *Game.Make(R"({ "components": { "UIHintBubble": { "HintId": 801, "RectBubble": "TextHint" } },
        "children": [ { "name": "RectAllContent", "children": [ { "template": "ui/Text", "name": "TextHint" } ] } ] })")
             .Child("RectAllContent/TextHint");
    Manager.TriggerOneTimeHint(Line);
    Game.Play(1.9f);
    EXPECT_TRUE(bubble.IsActive());
    EXPECT_EQ(bubble.Get<Label>()->Text(), "Look here");
    Game.Play(0.2f);

    // 2.1 seconds have been played, so this makes 599.1 of the 600 and the trigger is refused. Two
    // more make 601.1 and the hint is ready: the cooldown counts from the first trigger, not from
    // the end of the bubble, and the refused trigger doesn't start it anew.
    Game->Clock().Pass(597);
    Manager.TriggerOneTimeHint(Line);
    EXPECT_FALSE(bubble.IsActive());
    Game->Clock().Pass(2);
    EXPECT_TRUE(Manager.IsOneTimeHintReady(Line));
    // A permanent hint is not ready as a one-time one.
    EXPECT_FALSE(Manager.IsOneTimeHintReady(Dot));
}

} // namespace
