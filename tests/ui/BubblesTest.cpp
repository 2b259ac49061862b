/*
 * Plays the small signs that float over the airport in a launched TestGame, and checks what the
 * scene holds after a given time of play. Kinds with a template are opened through UIManager at a
 * spot in the world; the others are built by hand from a tree in which one object serves as all
 * their parts. The tests hold opened bubbles through a Ref that turns false once the bubble has
 * closed, so a lifetime is checked by playing to just before and just after its end. What is
 * measured on the screen runs on an offscreen host, and the last test launches its own game
 * because it adds an asset before the launch.
 */
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "fleet/flights/TerminalNumberDisplay.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "orders/employees/EmployeeActorBubble.h"
#include "platform/content/Assets.h"
#include "platform/core/Text.h"
#include "platform/core/TypeName.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialEmojiBubble.h"
#include "sim/Airport.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/litter/TrashBubble.h"
#include "sim/litter/TrashObject.h"
#include "sim/zones/DevZoneBubble.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/messages/MainPageTipsEvent.h"
#include "ui/pages/UIManager.h"

#include <gmock/gmock.h>

using namespace AppLogic;

namespace {

class Bubbles : public testing::Test {
protected:
    // The options go to the game before it launches, so a derived fixture can choose another host.
    explicit Bubbles(TestGameOptions options = {}) : Game(std::move(options)) { }

    /// Where the camera looks.
    template <class Bubble> Ref<Bubble> Open(WorldUIId id, bool needAnim = true)
    {
        // The Ref, unlike a plain reference, can be asked later whether the bubble is still open.
        return UIManager::Instance().OpenWorldUI(id, Game.Make(R"({ "at": [1, 0, 12] })"), needAnim).As<Bubble>();
    }

    /// On the screen, for a kind without a template: one object that is its own button, picture, label and group.
    template <class Bubble> Bubble& Make(std::initializer_list<const char*> links, std::string fields = {})
    {
        // Links every given field to the one object "Part". The comma depends on whether fields
        // already holds something: {"btnCheck", "rectBubble"} gives two entries with one comma
        // between them, while a caller's own fields come first and are followed by a comma.
        for (const char* link : links)
            fields += Fill(fields.empty() ? R"("{0}": "Part")" : R"(, "{0}": "Part")", link);
        // The type's name is the key of its component, so this works only for types that are
        // registered under that name. "Words" is a child of "Part", for fields that need a label.
        const std::string tree =
            R"({ "components": { ")" + std::string(TypeName<Bubble>()) + R"(": {)" + fields + R"(} },
            "children": [ { "name": "Part", "components": {
                "UiRect": { "Size": 96 }, "Button": {}, "Picture": {}, "UiGroup": {} },
                "children": [ { "template": "ui/Text", "name": "Words" } ] } ] })";
        return *Game.Make(tree, UIManager::Instance().GetLayerTransform("Guide")).template Get<Bubble>();
    }

    TestGame Game;
};

class DrawnBubbles : public Bubbles {
protected:
    DrawnBubbles() : Bubbles({.Host = {.Kind = HostKind::Offscreen}}) { }
};

// The first bubble gets no time and must close between 2.7 and 3.7 seconds. The second is given 4,
// so it is still there at 3.7 and gone at 4.4.
TEST_F(Bubbles, AnEmojiStaysForItsTime)
{
    const auto usual = Open<CrowdEmojiBubble>(WorldUIId::CrowdEmojiBubble);
    const auto lasting = Open<CrowdEmojiBubble>(WorldUIId::CrowdEmojiBubble, /*needAnim=*/false);
    usual->SetData(CrowdEmojiType::WaitedTooLong);
    lasting->SetData(CrowdEmojiType::Sad, 4);
    EXPECT_TRUE(usual->ProhibitionIcon->IsActive());
    EXPECT_FALSE(lasting->ProhibitionIcon->IsActive());

    Game.Play(2.7f);
    EXPECT_TRUE(usual);
    Game.Play(1);
    EXPECT_TRUE(!usual && lasting);
    Game.Play(0.7f);
    EXPECT_FALSE(lasting);
}

TEST_F(Bubbles, EveryWayOutOfAPostponedServiceIsCounted)
{
    std::vector<int> counts;
    const auto counting = MessageSystem::Subscribe<MainPageTipsEvent>([&](auto& e) { counts.push_back(e.TipsNumber); });
    // Three bubbles, one for each way out: closed from outside, run out of time, and ended by the
    // player's press.
    Ref<CrowdInteractionBubble> closed, timedOut, woken;
    for (auto* bubble : {&closed, &timedOut, &woken}) {
        *bubble = Open<CrowdInteractionBubble>(WorldUIId::CrowdInteractionBubble);
        (*bubble)->EnterPostpone();
    }

    UIManager::Instance().CloseWorldUI(*closed);
    timedOut->SetPostponeProcess(1);
    Game.Play(0.6f);
    EXPECT_TRUE(Ui::Press(woken->ButtonPostpone->Object()));
    Game.Play(1);
    // Entering three times counts up to 3, then the close, the timeout and the press each take one
    // off. A way out that sent nothing would leave the list short of its 0, and one that sent
    // twice would make it too long.
    EXPECT_THAT(counts, testing::ElementsAre(1, 2, 3, 2, 1, 0));

    EXPECT_TRUE(Ui::Press(woken->AccelerateButton->Object()));
    EXPECT_TRUE(woken->NeedAccelerate);
}

// The delay of 2 comes before the 3 seconds of display, so the whole life is 5: unseen at 1.9,
// seen at 4.9, gone at 5.4. The bubble is open all the while, and only the scale of its text hides
// it.
TEST_F(Bubbles, ALineWaitsUnseenForItsDelay)
{
    const auto line = Open<SimActorLinesBubble>(WorldUIId::SimActorLinesBubble);
    line->SetDataDirect("Hello", SimActorLinesEmojiType::Emoji1, /*displayDuration=*/3, /*delay=*/2);

    Game.Play(1.9f);
    EXPECT_EQ(line->textLines->Object().Scale().x, 0);
    Game.Play(3);
    EXPECT_GT(line->textLines->Object().Scale().x, 0);
    Game.Play(0.5f);
    EXPECT_FALSE(line);
}

TEST_F(DrawnBubbles, SpeechStaysOffButtonsOnTheScreenAndSmall)
{
    SimMainCamera& camera = *SimManager::Instance().MainCamera;
    camera.DirectSet({1, 0, 12}, 16);
    // The bubbles are opened after the camera has had its frames, so that they start from where it
    // now looks.
    Game.Step(2);
    const auto button = Open<CrowdInteractionBubble>(WorldUIId::CrowdInteractionBubble);
    const auto line = Open<SimActorLinesBubble>(WorldUIId::SimActorLinesBubble);
    line->SetDataDirect("What a lovely day for a flight!", SimActorLinesEmojiType::Emoji1, /*displayDuration=*/9, 0);
    Game.Play(1);
    const float width = line->Body->ScreenRect().Size().x;
    const UiRect& disc = *button->AccelerateButton->Object().Get<UiRect>();
    const float discWidth = disc.ScreenRect().Size().x;
    // Both bubbles stand at the same spot, so without being moved the speech would cover the
    // button. Its rectangle has to begin where the disc's ends; 1 is the slack allowed.
    EXPECT_GE(line->Body->ScreenRect().Min.y, disc.ScreenRect().Max.y - 1);

    camera.DirectSet({1, 0, 12}, 6);
    Game.Step(2);
    // The camera went from 16 to 6, yet both widths stay within 1 of what they were: the size on
    // the screen doesn't follow the camera.
    EXPECT_NEAR(line->Body->ScreenRect().Size().x, width, 1);
    EXPECT_NEAR(disc.ScreenRect().Size().x, discWidth, 1);

    camera.DirectSet(Vec3(1, 0, 12) + 1.5f * camera.Object().Right(), 6); // so that it is near the left edge
    Game.Play(1);
    // Speech at the edge is held inside the screen, whose left side is at 0.
    EXPECT_GE(line->Body->ScreenRect().Min.x, -1);
}

// Follows one bubble from the rating it lacks, through the building of zone 106, to the next zone.
TEST_F(Bubbles, AZoneShowsHowFarItIsFromUnlockingAndThenFromBeingBuilt)
{
    EXPECT_EQ(
        Game.Text("DevZoneUnlockProcess/textUnlockProgress"), std::to_string(Game.Account().GlobalRating()) + "/3");

    Game.SetBalance(GameCurrencyType::Cash, 100'000);
    SimManager& sim = SimManager::Instance();
    // Building these zones brings the rating that zone 106 asks for; the cash above pays for them.
    for (const int zoneId : {105, 101, 102, 103, 104})
        ASSERT_TRUE(sim.TryStartUpgradeDevZone(zoneId));
    // This reference is read again at the end, so the bar's object must outlive the change from
    // one zone to the next.
    const UiGroup& unlockBar = *Ui::Find("DevZoneUnlockProcess")->Get<UiGroup>();
    EXPECT_EQ(unlockBar.Alpha, 1) << "until the star has arrived";
    ASSERT_TRUE(Game.PlayUntil([&] { return unlockBar.Alpha == 0; }, 10));

    ASSERT_TRUE(sim.TryStartUpgradeDevZone(106));
    Game.Play(4.5f);
    EXPECT_EQ(Game.Text("UpgradeTimeText"), FormatUtility::FormatTime(15));
    Game.Play(16.5f);
    EXPECT_FALSE(Game.IsShown("DevZoneUpgradeTime"));
    // The bubble has moved on to the next zone, and 12 is the rating that the sign of zone 107
    // asks for. The bar, faded out for zone 106, is back.
    EXPECT_THAT(Game.Text("textUnlockProgress"), testing::EndsWith("/12"));
    EXPECT_EQ(unlockBar.Alpha, 1);
}

TEST_F(Bubbles, AZoneSignNamesItsRatingInThePlayersLanguage)
{
    Make<DevZoneNameCanvas>({}, R"("textDevZoneName": "Words", "bindDevZoneId": 106)");
    EXPECT_EQ(Game.Text("Words"), "3 stars");
    // The sign isn't made again: its label has to change by itself. The expected text is looked up
    // for the new language, so no translation is written down here.
    LocalizationHelper::SetCurrentLanguage("zh-Hant");
    EXPECT_EQ(Game.Text("Words"), UiUtility::GetText("Ui_RequirementTip_PlayerLevel", 3));
}

TEST_F(Bubbles, APlotNamesTheStarsThatItLacksWhereTheBubbleDoesNot)
{
    // Gives "" when no active sign lies below the zone, so a hidden sign and one without text read
    // the same.
    const auto signOn = [](int zoneId) -> std::string {
        const DevZone& zone = *SimManager::Instance().DevZoneControllers().Find(zoneId);
        const auto* sign = zone.Object().FirstBelow<DevZoneNameCanvas>(/*activeOnly=*/true);
        return sign ? sign->textDevZoneName->Text() : "";
    };
    EXPECT_EQ(signOn(106), "") << "the bubble stands here";
    EXPECT_EQ(signOn(107), "12 stars");
    // With 12 stars zone 107 no longer lacks any and loses its sign, while 108 still asks for 26.
    Game.ReachRating(12);
    EXPECT_EQ(signOn(107), "");
    EXPECT_EQ(signOn(108), "26 stars");
}

TEST_F(Bubbles, ATerminalsCounterFadesWithoutAFlightAndComesBackAtZero)
{
    auto& counter = Make<TerminalNumberDisplay>({"_canvasGroup"}, R"("_textNumber": "Words")");
    // Bound by reference, so each check reads the alpha of that moment.
    const float& alpha = Ui::Find("Part")->Get<UiGroup>()->Alpha;
    counter.Init(Airport::Zone(101));
    Game.Play(1.1f);
    EXPECT_EQ(alpha, 0);

    // Hiding with needShowAgain fades out and in again, which is why this gets 2.2 seconds where
    // the single fade above got 1.1.
    counter.HideTerminalNumberDisplay(/*needShowAgain=*/true);
    Game.Play(2.2f);
    EXPECT_EQ(alpha, 1);
    EXPECT_EQ(Game.Text("Words"), "0");
}

TEST_F(Bubbles, AManagersBubblePopsUpAndWavesNowAndThen)
{
    const SceneObject& waving = *Make<EmployeeActorBubble>({"btnCheck", "rectBubble"}).rectBubble;
    const auto isUpright = [&] { return std::abs(waving.LocalRotation().z) < 0.001f; };
    EXPECT_EQ(waving.LocalScale(), Vec3(0));

    // PlayUntil stops as a wave begins, so the 1.2 seconds after it count from there and must see
    // the wave end. The second round shows that it comes again.
    for (int wave = 0; wave < 2; ++wave) {
        EXPECT_TRUE(Game.PlayUntil([&] { return !isUpright(); }, 1.2f));
        Game.Play(1.2f);
        EXPECT_TRUE(isUpright());
    }
    EXPECT_EQ(waving.LocalScale(), Vec3(1));
}

TEST_F(Bubbles, AStarStopsFollowingOnceItIsTaken)
{
    SceneObject& dropPoint = Game.Make("{}");
    auto& star = Make<BattlePassStar>({"startBtn"});
    star.Init(WorldUIId::BattlePassStar, &dropPoint, Vec3(0));
    star.SetData(101);
    Game.Tap("Part");
    // The star would be at 9 if it still followed after the tap.
    dropPoint.SetPosition({9, 0, 0});
    Game.Step();
    EXPECT_EQ(star.Object().Position().x, 0);
}

TEST_F(Bubbles, LitterShowsNoRewardUnlessItWasCleaned)
{
    auto& bubble = Make<TrashBubble>({"_mainBtn", "_cashCanvas"}, R"("_cashText": "Words")");
    bubble.SetData(*Game.Make(R"({ "template": "props/litter/Piece" })").Get<TrashObject>()); // it lies nowhere
    Game.Tap("Part");
    // The reward's group and the button share "Part", so its alpha tells whether the cash was
    // shown after the tap.
    EXPECT_EQ(Ui::Find("Part")->Get<UiGroup>()->Alpha, 0);
}

TEST(GuidesEmoji, CountsItsDelayFromTheEndOfOpening)
{
    TestGame game({.BeforeLaunch = [](Host& host) { // it has no id of its own
        host.Assets().Add(
            "bubbles/TrashBubble", R"({ "template": "ui/Bubble", "components": { "TutorialEmojiBubble": {} },
            "children": [ { "template": "ui/Icon", "name": "ImgEmoji" } ] })");
    }});
    const Ref<TutorialEmojiBubble> emoji =
        UIManager::Instance().OpenWorldUI(WorldUIId::TrashBubble, game.Make("{}")).As<TutorialEmojiBubble>();
    emoji->DelayCloseSelf(1);
    // Counted from the call, the delay would be over at 1. At 1.3 the bubble still stands, since
    // the time of the opening comes on top.
    game.Play(1.3f);
    EXPECT_TRUE(emoji);
    game.Play(0.4f);
    EXPECT_FALSE(emoji);
}

} // namespace
