/*
 * Checks the small framework services one by one: game clock, settings, per-build configuration,
 * list helpers, routines, singletons, timed refresh and layout. The services are mostly reached
 * through static calls that take no host, so a TestHost or FrameworkHost has to be alive before
 * the first of them. Time moves only when a test steps the host or its clock, which makes the
 * expected seconds exact.
 */
#include "framework/FrameworkHost.h"
#include "framework/localization/UiUtility.h"
#include "framework/performance/PerformanceConfig.h"
#include "framework/time/AppTimeUtil.h"
#include "framework/utility/GameSettingsPrefs.h"
#include "framework/utility/ListExtensions.h"
#include "framework/utility/RoutineDriverContainer.h"
#include "framework/utility/Singleton.h"
#include "framework/utility/TransformExtensions.h"
#include "framework/utility/UIRefresh.h"
#include "platform/content/Types.h"
#include "platform/host/Clock.h"
#include "platform/host/Preferences.h"
#include "platform/ui/UiRect.h"

#include <gmock/gmock.h>

using namespace Platform;
using namespace Vornet;
using testing::ElementsAre;

TEST(GameClock, RunsOnRealTimeWhateverTheDeviceClockDoes)
{
    // A multiple of 86400 (21243 days), hence midnight UTC, so one second less is still 28
    // February.
    constexpr int64_t LeapDay = 1'835'395'200; // 29 February 2028
    TestHost host;
    host->Clock().SetUtcNow(LeapDay - 1);
    EXPECT_EQ(AppTimeUtil::GetNowDateTime(), (DateTime{2028, 2, 28, 23, 59, 59}));
    EXPECT_EQ(AppTimeUtil::GetSecondsToNextDay(), 1);

    // Real time goes from LeapDay - 1 to LeapDay + 0.9, which reads as LeapDay in whole seconds.
    // The device clock is then put an hour ahead: GetNowSecond ignores that, GetTimeStampNow
    // follows it.
    host->Clock().Pass(1.9);
    host->Clock().SetUtcNow(LeapDay + 3600);

    EXPECT_EQ(AppTimeUtil::GetNowSecond(), LeapDay);
    EXPECT_EQ(AppTimeUtil::GetTimeStampNow(), LeapDay + 3600);
    // On the stroke of midnight a whole day is left, not 0.
    EXPECT_EQ(AppTimeUtil::GetSecondsToNextDay(), 86400);
    EXPECT_EQ(AppTimeUtil::GetTodayStartTimeStamp(), LeapDay);
    // Days are counted by the midnights between two stamps, not by elapsed time: 2000 seconds
    // across midnight make 1. Going back, LeapDay - 86401 is 23:59:59 on 27 February, two dates
    // earlier, so the result is -2 and not -1.
    EXPECT_EQ(AppTimeUtil::GetDaysPass(LeapDay - 1000, LeapDay + 1000), 1);
    EXPECT_EQ(AppTimeUtil::GetDaysPass(LeapDay, LeapDay - 86401), -2);

    // Eight hours east of UTC, 08:00 local time is 00:00 UTC, which is LeapDay again.
    host->Clock().SetUtcOffset(8 * 3600);
    EXPECT_EQ(AppTimeUtil::DateTimeToTimeStamp({2028, 2, 29, 8, 0, 0, /*IsUtc=*/false}), LeapDay);
}

TEST(GameClock, TimeStandsUntilEveryCauseIsGoneAndKeepsItsRate)
{
    TestHost host;
    AppTimeUtil::PauseGame(PauseGameCause::Default);
    AppTimeUtil::PauseGame(PauseGameCause::Tutorial);
    // A rate set during a pause is kept for later and must not end the pause. One cause is still
    // left after the next line, so the scale stays 0.
    AppTimeUtil::ScaleTime(0);
    AppTimeUtil::StartGame(PauseGameCause::Tutorial);
    EXPECT_EQ(host->Clock().TimeScale(), 0);

    AppTimeUtil::StartGame(PauseGameCause::Default);
    // The requested rate of 0 comes back as 0.1, so a rate can't freeze the game the way a pause
    // does.
    EXPECT_EQ(host->Clock().TimeScale(), 0.1f);
}

TEST(Settings, SurviveARestartAndKeepTheirFirstDefault)
{
    FrameworkHost host;
    EXPECT_EQ(GameSettingsPrefs::GetInt("Absent", 5), 5);
    // The first default given for a missing key is remembered for the run, so 7 is ignored here.
    // It isn't written to the preferences: after the relaunch the same key answers 7.
    EXPECT_EQ(GameSettingsPrefs::GetInt("Absent", 7), 5);
    GameSettingsPrefs::SetBool("Skip", true);
    GameSettingsPrefs::SetInt("Two", 2);

    host.Relaunch();

    EXPECT_EQ(host->Preferences().GetInt("settings_Skip"), 1);
    EXPECT_TRUE(GameSettingsPrefs::GetBool("Skip"));
    // A stored 2 doesn't count as true, and since the key exists the default of true isn't used
    // either.
    EXPECT_FALSE(GameSettingsPrefs::GetBool("Two", true));
    EXPECT_EQ(GameSettingsPrefs::GetInt("Absent", 7), 7);
}

TEST(ConfigurationAssets, TheTargetsVariantWinsOverTheBranchsAndThatOverTheDefault)
{
    // The number names the asset that should win: 1 the target's, 2 the branch's, 60 the plain
    // one, whose empty object leaves the built-in rate. The first build matches both variants,
    // which settles their order.
    const std::pair<const char*, int> builds[] = {
        {R"({"_sdkTarget": "Android_GooglePlay", "_gameBranch": "A"})", 1},
        {R"({"_sdkTarget": "IOS_GL", "_gameBranch": "A"})", 2},
        {R"({"_sdkTarget": "IOS_GL", "_gameBranch": "B"})", 60},
    };
    for (const auto& [build, rate] : builds) {
        FrameworkHost host;
        host->Assets().AddResource("BuildRuntimeConfig", build);
        // Nothing is configured yet. The failure must not stick, because the same call has to
        // succeed once the assets are there.
        EXPECT_THROW(PerformanceConfig::Instance(), std::runtime_error);
        host.Configure("PerformanceConfig", "{}");
        host.Configure("PerformanceConfig_Android_GooglePlay", R"({"TargetFPSList": [1]})");
        host.Configure("PerformanceConfig_A", R"({"TargetFPSList": [2]})");

        EXPECT_EQ(PerformanceConfig::Instance().TargetFPSList.back(), rate) << build;
        EXPECT_EQ(PerformanceConfig::Instance().IsDefault(), rate == 60) << build;
    }
}

TEST(Lists, AWeightedPickFollowsTheWeights)
{
    TestHost host;
    const std::vector<char> items{'a', 'b', 'c'};
    std::array<int, 3> picks{};
    // The fourth weight has no item and must be left out, or its 1000 would swamp the rest. That
    // leaves 1 of 4 for the first item, about 1000 of 4000 picks, and the tolerance of 100 is over
    // three standard deviations.
    for (int i = 0; i < 4000; ++i)
        ++picks[WeightedRandom(items, std::array{1, 0, 3, 1000})];

    EXPECT_NEAR(picks[0], 1000, 100);
    EXPECT_EQ(picks[1], 0);
    // With fewer weights than items the answer is index 0, although index 1 holds all the weight.
    EXPECT_EQ(WeightedRandom(items, std::array{0, 5}), 0);
}

TEST(Lists, FastRemovalMovesTheLastElementIntoTheGap)
{
    TestHost host;
    std::vector list{1, 2, 3, 2, 4};
    // The later 2, at index 3, goes and the 4 takes its place: 1 2 3 4. Removing index 0 then
    // moves the 4 to the front: 4 2 3. Order isn't kept, so callers can't rely on it.
    EXPECT_TRUE(RemoveFast(list, 2, /*isLast=*/true));
    EXPECT_FALSE(RemoveFast(list, 9));
    RemoveAtFast(list, 0);
    EXPECT_THAT(list, ElementsAre(4, 2, 3));

    list.clear();
    EXPECT_THROW(RemoveAtFast(list, 0), std::out_of_range);
    EXPECT_THROW(RandomElement(list), std::out_of_range);
}

static Task<> WaitForReal(float seconds)
{
    co_await RealtimeWait_Tutorial(seconds);
}

static Task<> DoNothing()
{
    co_return;
}

TEST(Routines, AreSteppedByTheirOwnerAndDontCountTheBackground)
{
    TestHost host;
    RoutineDriverContainer routines;
    std::string done;
    const auto frame = [&](float seconds) {
        host->Step(0, seconds);
        routines.Update();
    };
    routines.StartRoutine(WaitForReal(0), [&] { done += "a"; });
    // The completion adds a routine while the container is in the middle of Update, which must not
    // upset the pass.
    routines.StartRoutine(WaitForReal(2), [&] { routines.StartRoutine(DoNothing(), [&] { done += "b"; }); });
    const auto stopped = routines.StartRoutine(WaitForReal(2), [&] { done += "c"; });
    // Even a wait of 0 seconds isn't finished by starting it; completions come from Update.
    EXPECT_EQ(done, "");

    frame(1);
    EXPECT_TRUE(routines.IsRunning(stopped));
    routines.StopRoutine(stopped);
    routines.StopRoutine({});
    // The frame after a pause carries the time spent away. Its 3600 seconds must not count, so the
    // two-second wait has had one second and ends with the next frame.
    host->SetPaused(true);
    host->SetPaused(false);
    frame(3600);
    EXPECT_EQ(done, "a");

    frame(1);
    EXPECT_EQ(done, "ab") << "a routine that a completion starts is stepped in the same pass";
}

struct OnlyOne : Singleton<OnlyOne> { };

TEST(Singletons, AreMadeOnDemandButNotWhileQuitting)
{
    TestHost host;
    host->Types().Add<OnlyOne>();
    EXPECT_EQ(OnlyOne::Instance(), OnlyOne::Instance());

    // Instance keeps its component on an object named after the type. Once that is destroyed, the
    // next call makes a new one instead of returning the dead one.
    host->Scenes().Named("OnlyOne")->Destroy();
    EXPECT_FALSE(OnlyOne::Instance()->Object().IsDestroyed());

    host->RequestQuit();
    host.Step();
    // Code that runs during shutdown has to expect null here.
    EXPECT_EQ(OnlyOne::Instance(), nullptr);
}

TEST(Refreshing, ComesAtItsIntervalOfRealTimeAndDropsTheExcess)
{
    FrameworkHost host;
    int calls = 0;
    host.Make(R"({"components": {"UIRefresh": {}}})").Get<UIRefresh>()->SetCallback([&] { ++calls; });

    for (int second = 0; second < 15; ++second)
        host->Step(0, 1);

    EXPECT_EQ(calls, 3);
}

TEST(Layout, AStretchedRectIsJustAsLargeAsItsParent)
{
    TestHost host;
    UiRect& parent = *host.Make(R"({"components": {"UiRect": {"Size": [300, 200]}}})").Get<UiRect>();
    UiRect& layer = *host.Make(R"({"scale": 2, "components": {"UiRect": {"Size": [50, 50]}}})").Get<UiRect>();

    // The layer's own scale of 2 has to be offset. With the parent's size alone it would span 600
    // by 400.
    UiUtility::SetAndStretchToParentSize(layer, parent);

    EXPECT_EQ(layer.WorldRect().Min, parent.WorldRect().Min);
    EXPECT_EQ(layer.WorldRect().Max, parent.WorldRect().Max);
}

TEST(Transforms, AnObjectIsLiftedWithoutMovingSideways)
{
    FrameworkHost host;
    SceneObject& object = host.Make(R"({"at": [1, 2, 3], "components": {"UIRefresh": {}}})");

    SetLocalPositionY(object, 9);

    EXPECT_EQ(object.LocalPosition(), Vec3(1, 9, 3));
    EXPECT_TRUE(HasComponent<UIRefresh>(*object.Get<UIRefresh>()));
    EXPECT_FALSE(HasComponent<UiRect>(*object.Get<UIRefresh>()));
}
