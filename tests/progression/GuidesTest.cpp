/*
 * Plays the guides inside a whole game and checks when one starts, what it holds back while it
 * runs and what is free again at its end. The first tests follow a newcomer through the welcome
 * and its opening cinematic to later guides that need a rating, the main page or a landing. The
 * last ones build a small TutorialFlowGraphModel by hand and pass it to
 * TutorialManager::StartFlowGraph, so that single kinds of node can be watched. Between two
 * expectations a test moves time on with Step, Play or PlayUntil, whose lengths are matched to the
 * seconds set in the nodes.
 */
#include "app/sdk/SdkAdManager.h"
#include "app/states/SelectedDevZoneState.h"
#include "app/states/SimLevelSwitchState.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "fleet/Flights.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/FlightEvents.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Clock.h"
#include "platform/scene/Scenes.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialManager.h"
#include "progression/guides/TutorialNodes.h"
#include "progression/guides/TutorialUiRef.h"
#include "records/RecordManager.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/DevZone.h"
#include "support/TestGame.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

constexpr int FirstCargo = 4;

// Appends a node and returns it as its own type, so that a test can set its fields in place. The
// node lives behind a smart pointer, so the reference stays good when later calls make Steps grow.
template <class Node> Node& AddStep(TutorialFlowGraphModel& graph)
{
    return static_cast<Node&>(*graph.Steps.emplace_back(std::make_unique<Node>()));
}

bool IsOpeningPlaying()
{
    return SimManager::Instance().OpeningTutorialCinematic()->IsPlaying();
}

// Returns false when the guide has not completed within the limit of 30, so tests that build on
// its end assert the result.
bool SitOut(TestGame& game, int guideId)
{
    return game.PlayUntil([=] { return TutorialManager::IsGuideCompleted(guideId); }, 30);
}

} // namespace

TEST(Guides, AFirstStartWarnsOfNothing)
{
    // The listener comes before the game, and so outlives it: a warning logged during launch or
    // shutdown counts as well.
    const LogListener listener([](const LogEntry& entry) { EXPECT_NE(entry.Kind, LogKind::Warning) << entry.Message; });
    TestGame game({.IsNewcomer = true});
    EXPECT_TRUE(SitOut(game, WelcomeGuide));
}

TEST(Guides, TheOpeningFollowsAnAircraftUntilItIsOutOfSightAndEndsOnTheWholeAirport)
{
    TestGame game({.IsNewcomer = true});
    const Camera& camera = *Camera::Main();
    // Judges by the object's position alone, projected to the screen. A large object counts as out
    // of sight once its origin has left the rectangle, even if part of it still shows.
    const auto isInSight = [&](const SceneObject& object) {
        return Rect{Vec2(0), Vec2(camera.PixelWidth(), camera.PixelHeight())}.Contains(
            camera.WorldToScreen(object.Position()));
    };
    float secondsInSight = 0;
    // Starts as true so that the first sight is allowed. After one frame out of sight, any later
    // frame that sees the aircraft fails.
    bool wasInSight = true;
    // Ends when no active aircraft is left, so wasInSight then tells whether the last frame before
    // its removal still showed it.
    while (const auto* aircraft = game->Scenes().First<AircraftActor>(Inactive::No)) {
        const bool isSeen = isInSight(aircraft->Object());
        EXPECT_TRUE(wasInSight || !isSeen) << "it comes back";
        wasInSight = isSeen;
        // Unscaled time counts what the player sits through, whatever pace the game runs at.
        secondsInSight += isSeen ? FrameTime().Unscaled : 0;
        game.Step();
    }
    EXPECT_GT(secondsInSight, 2);
    EXPECT_FALSE(wasInSight) << "it has vanished before the player's eyes";

    ASSERT_TRUE(game.PlayUntil([] { return !IsOpeningPlaying(); }, 4));
    for (const DevZone* zone : SimManager::Instance().DevZoneControllers().List())
        EXPECT_TRUE(isInSight(zone->Object())) << zone->DevZoneId;
}

TEST(Guides, TheWelcomeHoldsSavesAndVideosUntilItHasRunToItsEndOnce)
{
    TestGame game({.IsNewcomer = true});
    game.Tap("SkipButton");
    // Skipping has to stop the cinematic and take its aircraft away too; either one left over
    // fails this.
    EXPECT_FALSE(IsOpeningPlaying() || game->Scenes().First<AircraftActor>(Inactive::No));
    game.Play(4);
    ASSERT_TRUE(TutorialManager::IsGuideRunning(WelcomeGuide));
    EXPECT_EQ(game.Text("textLines"), "Welcome to your airport!");
    EXPECT_TRUE(SimManager::Instance().MainCamera->isDisableInput);
    EXPECT_FALSE(RecordManager::IsAllowSave() || SdkAdManager::IsRewardVideoReady());
    // Asks for another line on purpose. With a single active bubble expected, the request must not
    // add a second one.
    Airport::TheCrowd().Lines().TriggerSimActorLine(
        SimManager::Instance().MainCamera->Object(), /*containerId=*/1, /*actorLineGroupId=*/1);
    EXPECT_EQ(game->Scenes().All<SimActorLinesBubble>(Inactive::No).size(), 1) << "no guest interrupts it";

    // Saving was refused while the guide ran, so the restart finds no trace of it and begins again
    // with the opening.
    game.KillAndRestart();
    ASSERT_TRUE(TutorialManager::IsGuideRunning(WelcomeGuide) && IsOpeningPlaying());
    // The same 600 is priced twice: at 0 while the welcome runs and above 0 after it, so the free
    // completion must end with the guide.
    EXPECT_EQ(SimManager::Instance().EvaluateDevZoneUpgradeCompleteAtOnceCost(600), 0);
    ASSERT_TRUE(SitOut(game, WelcomeGuide));
    EXPECT_FALSE(SimManager::Instance().MainCamera->isDisableInput);
    EXPECT_GT(SimManager::Instance().EvaluateDevZoneUpgradeCompleteAtOnceCost(600), 0);
    EXPECT_FALSE(CrowdActor::AllActorList().empty()) << "the first bus has come";
    EXPECT_TRUE(game.PlayUntil(&SdkAdManager::IsRewardVideoReady));

    // This time the guide has completed, and that must survive the restart without starting or
    // completing the next one.
    game.KillAndRestart();
    EXPECT_TRUE(TutorialManager::IsGuideCompleted(WelcomeGuide));
    EXPECT_FALSE(TutorialManager::IsGuideRunning() || TutorialManager::IsGuideCompleted(FirstCargo));
}

TEST(Guides, ASaveFromBeforeThemIsShownNoneAndGetsItsVideos)
{
    TestGame game({.Save = "ten-minutes"});

    EXPECT_TRUE(TutorialManager::IsGuideCompleted(WelcomeGuide) && TutorialManager::IsGuideCompleted(FirstCargo));
    EXPECT_TRUE(game.PlayUntil(&SdkAdManager::IsRewardVideoReady));
}

TEST(Guides, OneWaitsForItsRatingAndTheMainPageAndEndsWhenTheMapIsLeft)
{
    TestGame game({.IsNewcomer = true});
    ASSERT_TRUE(SitOut(game, WelcomeGuide));
    // Two conditions are taken apart here. Rating 7 on the main page is one short; rating 8 under
    // the settings page is enough but covered. The guide begins once PressBack has uncovered the
    // page.
    game.ReachRating(7);
    game.Step(3);
    EXPECT_FALSE(TutorialManager::IsGuideRunning());

    game.Tap("_btnSetting");
    game.ReachRating(8);
    game.Play(1);
    EXPECT_FALSE(TutorialManager::IsGuideRunning());
    game.PressBack();
    ASSERT_TRUE(game.PlayUntil([] { return TutorialManager::IsGuideRunning(FirstCargo); }, 2));

    // Leaving the map in the middle of a guide counts it as completed and lets saving go on,
    // rather than leaving it running on the next map.
    AppStateMachine::Instance().GoTo(AppStateId::SimLevelSwitchState, false, SimLevelSwitchState::StateParam::New(2));
    game.Step(2);
    EXPECT_TRUE(TutorialManager::IsGuideCompleted(FirstCargo) && RecordManager::IsAllowSave());
}

TEST(Guides, TheFirstFlightIsShownAsItLandsUnlessSomethingLiesOverTheMap)
{
    constexpr int FirstFlight = 3;
    TestGame game({.IsNewcomer = true});
    ASSERT_TRUE(SitOut(game, WelcomeGuide));
    // The schedule repeats hourly because the test needs two landings, one under a dialog and one
    // in plain view.
    Airport::LoadSchedule({{Airport::Terminal1, Airport::EveryHour(111)}});
    // The listener is made anew in each call, so a landing heard earlier cannot satisfy the wait.
    // A failed assertion leaves just this lambda, not the test.
    const auto playToNextLanding = [&] {
        const Airport::Heard<LandingStartEvent> landings;
        ASSERT_TRUE(game.PlayUntil([&] { return !landings.empty(); }, 70));
        game.Step(2);
    };

    // The dialog is open when the first landing comes. Closing it afterwards must not start the
    // guide late; that takes another landing.
    GameMessageManager::OpenMessageDialogPage({.Content = "Really?"});
    playToNextLanding();
    EXPECT_FALSE(TutorialManager::IsGuideRunning());
    game.PressBack();
    game.Play(5);
    EXPECT_FALSE(TutorialManager::IsGuideRunning()) << "the aircraft has landed already";

    playToNextLanding();
    EXPECT_TRUE(TutorialManager::IsGuideRunning(FirstFlight));
}

TEST(Guides, TheCameraStaysWithTheRoomThatThePlayerHasOpened)
{
    TestGame game;
    const SimMainCamera& camera = *SimManager::Instance().MainCamera;
    TutorialFlowGraphModel graph;
    AddStep<MoveCameraNode>(graph).Seconds = 0.5f;
    // Selecting a zone moves the camera, so its offset is recorded only after 1.5 seconds of play.
    SimManager::Instance().SelectDevZone(Airport::CheckIn);
    game.Play(1.5f);
    const Vec3 room = camera.FinalOffset();

    // The second round opens the shop on top of the room. In both rounds a second of play outlasts
    // the node's half second, so a camera that was going to move would have done so.
    for (const bool isBelowTheShop : {false, true}) {
        if (isBelowTheShop)
            SelectedDevZoneState::Get().OnCurrencyRequirementGoTo(GameCurrencyType::Cash);
        TutorialManager::Instance().StartFlowGraph(graph, {});
        game.Play(1);
        EXPECT_EQ(camera.FinalOffset(), room) << isBelowTheShop;
    }
}

TEST(Guides, AnErrorEndsTheGraphAndReleasesWhatItHeld)
{
    TestGame game;
    TutorialFlowGraphModel graph;
    // The three steps form a timeline: the pace node takes hold, the delay leaves a second in
    // which to observe it, and the line for zone 999 then raises the error.
    PaceNode& pace = AddStep<PaceNode>(graph);
    pace.PauseGame = pace.PauseSimTime = pace.PauseCrowdSpawner = true;
    pace.TimeRate = pace.CrowdSpeedRate = 3;
    AddStep<DelayNode>(graph).Seconds = 1;
    AddStep<SpeakNode>(graph).DevZoneId = 999;
    bool isOver = false;
    TutorialManager::Instance().StartFlowGraph(graph, [&] { isOver = true; });
    game.Step(2);
    // Read after two steps, when the pace node has acted. The half second played next still lies
    // inside the delay, so equal times prove the pause.
    const double heldAt = SimManager::Instance().SimTime();
    game.Play(0.5f);
    EXPECT_EQ(SimManager::Instance().SimTime(), heldAt);

    ASSERT_TRUE(game.PlayUntil([&] { return isOver; }, 1));
    game.Step(2);

    EXPECT_TRUE(game.TookError("999"));
    EXPECT_GT(SimManager::Instance().SimTime(), heldAt);
    // Equal values rule out both a game still paused and a leftover time rate of 3.
    EXPECT_EQ(FrameTime().Scaled, FrameTime().Unscaled);
    EXPECT_EQ(TutorialManager::CrowdSpeedRate(), 1);
    EXPECT_FALSE(TutorialManager::IsPauseCrowdSpawner());
}

TEST(Guides, TheHandSkipsAnUnknownIdAndStandsOnTheLatestHolderOfAKnownOne)
{
    TestGame game;
    const auto make = [&]() -> TutorialUiRef& {
        SceneObject& object = game.Make(R"({ "components": { "UiRect": {}, "TutorialUiRef": {} } })",
            UIManager::Instance().GetLayerTransform("Guide"));
        // Registering the same id again takes it from the earlier holder, whose own id becomes
        // empty.
        object.Get<TutorialUiRef>()->RegisterId("Target");
        return *object.Get<TutorialUiRef>();
    };
    // Declarators are initialised from left to right, so the second one is the latest holder.
    const TutorialUiRef &earlier = make(), &latest = make();
    TutorialFlowGraphModel graph;
    // The unknown id goes first and also asks for a second. If it were waited for, the finger
    // could not be on the target after two steps.
    for (const char* id : {"Nobody", "Target"}) {
        PointNode& point = AddStep<PointNode>(graph);
        point.Id = id;
        point.Seconds = 1;
    }

    TutorialManager::Instance().StartFlowGraph(graph, {});
    game.Step(2);
    EXPECT_EQ(earlier.Id(), "");
    EXPECT_TRUE(latest.Object().FirstBelowNamed("Finger"));
    game.Play(1.1f);
    EXPECT_FALSE(latest.Object().FirstBelowNamed("Finger"));
}

TEST(Guides, AWaitEndsWithWhatItWaitsForOrAtItsLimit)
{
    TestGame game({.Save = "ten-minutes"});
    TutorialFlowGraphModel graph;
    // No event is set here, so this wait can end only at its limit of one second. The two later
    // ones get 1000, far beyond the test, and so must end by what they wait for.
    AddStep<WaitForEventNode>(graph).Seconds = 1;
    WaitForEventNode& earning = AddStep<WaitForEventNode>(graph);
    earning.Event = GuideEvent::AircraftActionEarning;
    WaitForPassengerNode& guest = AddStep<WaitForPassengerNode>(graph);
    guest.FacilityId = 10201;
    earning.Seconds = guest.Seconds = 1000;
    bool isOver = false;
    TutorialManager::Instance().StartFlowGraph(graph, [&] { isOver = true; });

    game.Play(2);
    // Sent after the first wait is over, while the earning event is awaited. A different event
    // must not end that wait.
    MessageSystem::Send(BoardingStartEventData{});
    EXPECT_FALSE(game.PlayUntil([&] { return isOver; }, 30));
    // Ends the second wait; the third then ends when the running simulation brings a passenger to
    // facility 10201.
    MessageSystem::Send(AircraftActionEarningEventData{.AircraftId = 111, .TerminalId = 109});
    EXPECT_TRUE(game.PlayUntil([&] { return isOver; }, 30));
}
