#include "platform/core/Curve.h"
#include "platform/host/Clock.h"
#include "platform/motion/Sequence.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "platform/ui/UiGroup.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

namespace Platform {
namespace {

constexpr Motion OneStraightSecond{.Seconds = 1, .Easing = Ease::Linear};

class Tweens : public testing::Test {
protected:
    float X() const { return Box.LocalPosition().x; }
    Tween SlideTo(float x, const Motion& motion = OneStraightSecond) { return MoveLocal(Box, {x, 0, 0}, motion); }
    void Pass(float seconds) { Machine->Step(seconds, seconds); }

    TestHost Machine;
    SceneObject& Box = Machine.Make(R"({ "name": "Box" })");
};

Task<> NoteEnd(Tween tween, std::optional<bool>& ranToItsEnd)
{
    ranToItsEnd = co_await tween;
}

TEST_F(Tweens, FollowTheirMotion)
{
    const Curve late{{{0, 0}, {0.5f, 0}, {1, 1}}};
    const struct {
        const char* What;
        Motion How;
        float After, Expected;
    } cases[] = {
        {"out-quad unless told otherwise", {.Seconds = 1}, 0.5f, 75},
        {"a curve", {.Seconds = 1, .Shape = &late}, 0.4f, 0},
        {"a delay", {.Seconds = 1, .Easing = Ease::Linear, .Delay = 1}, 1.25f, 25},
        {"rounds restart", {.Seconds = 1, .Easing = Ease::Linear, .Rounds = Motion::Endless}, 7.25f, 25},
        {"back and forth", {.Seconds = 1, .Easing = Ease::Linear, .Rounds = 2, .BackAndForth = true}, 1.25f, 75},
        {"and home again", {.Seconds = 1, .Rounds = 2, .BackAndForth = true}, 9, 0},
        {"a rest between rounds", {.Seconds = 1, .Rounds = 2, .Rest = 1}, 1.5f, 100},
    };
    for (const auto& test : cases) {
        Box.SetLocalPosition(Vec3(0));
        const Tween tween = SlideTo(100, test.How);
        Pass(test.After);
        EXPECT_NEAR(X(), test.Expected, 0.01f) << test.What;
        tween.Stop();
    }
}

TEST_F(Tweens, CountTimeFromTheFrameAfterTheirStartOnTheirOwnClock)
{
    float unscaled = -1;
    Vary(0, 1, {.Seconds = 0.1f}, [](float) {}).OnEnd([&] {
        SlideTo(100);
        Vary(0, 100, {.Seconds = 1, .Easing = Ease::Linear, .Unscaled = true}, [&](float v) { unscaled = v; });
    });

    Pass(0.25f);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(unscaled, 0);

    Machine->Step(/*scaled=*/0.1f, /*unscaled=*/0.5f);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_FLOAT_EQ(unscaled, 50);
}

TEST_F(Tweens, WithoutSecondsEndInsideTheCall)
{
    bool hasEnded = false;
    SlideTo(100, {.Seconds = -1}).OnEnd([&] { hasEnded = true; });

    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(X(), 100);
}

TEST_F(Tweens, TellTheirWaiterHowTheyEnded)
{
    std::optional<bool> replaced, completed, orphaned;
    int endCalls = 0;
    TweenSlot slot;
    slot = SlideTo(100).OnEnd([&] { ++endCalls; });
    Start(NoteEnd(slot, replaced));
    slot = SlideTo(-100);
    Start(NoteEnd(slot, completed));
    EXPECT_EQ(replaced, false);

    Pass(1);
    EXPECT_EQ(completed, true);
    EXPECT_EQ(X(), -100);

    Start(NoteEnd(SlideTo(5).OnEnd([&] { ++endCalls; }), orphaned));
    Box.Destroy();
    Pass(1);
    EXPECT_EQ(orphaned, false);
    EXPECT_EQ(endCalls, 0);
}

TEST_F(Tweens, ThatThrowEndAloneAndMayStopThemselves)
{
    Tween selfStopping;
    selfStopping = Vary(0, 1, OneStraightSecond, [&](float) { selfStopping.Stop(); });
    const Tween failing = Vary(0, 1, OneStraightSecond, [](float v) {
        if (v > 0)
            throw std::runtime_error("stumbled");
    });
    SlideTo(100);

    Pass(0.5f);

    EXPECT_TRUE(Machine.TookError("stumbled"));
    EXPECT_FALSE(failing.IsAlive() || selfStopping.IsAlive());
    EXPECT_FLOAT_EQ(X(), 50);
}

TEST_F(Tweens, InASequenceHandOnWhatIsLeftOfAFrame)
{
    int calls = 0;
    const Tween all = Sequence()
                          .Then(SlideTo(100))
                          .Call([&] { ++calls; })
                          .Wait(1)
                          .Then(SlideTo(0))
                          .With(Scale(Box, 3.f, 5.f, OneStraightSecond), 0.5f);
    EXPECT_EQ(Box.LocalScale().x, 1) << "a given start value waits for its turn";

    Pass(2.75f);
    EXPECT_EQ(calls, 1);
    EXPECT_FLOAT_EQ(X(), 25) << "from where the first part left it";
    EXPECT_FLOAT_EQ(Box.LocalScale().x, 3.5f);

    Pass(0.75f);
    EXPECT_FALSE(all.IsAlive());
    EXPECT_EQ(Box.LocalScale().x, 5);
}

TEST_F(Tweens, InAnEndlessSequenceGoOnUntilTheirTargetDies)
{
    int rounds = 0;
    const Tween all = Sequence({.Endless = true}).Then(SlideTo(100)).Then(SlideTo(0)).Call([&] { ++rounds; });
    for (int frame = 0; frame < 7; ++frame)
        Pass(0.75f);
    EXPECT_EQ(rounds, 2);
    EXPECT_FLOAT_EQ(X(), 75);

    Box.Destroy();
    Pass(0.1f);
    EXPECT_FALSE(all.IsAlive());
}

TEST(Timeline, PosesNamedChildrenByItsKeys)
{
    TestHost host;
    SceneObject& root = host.Make(R"({
            "components": { "UiGroup": {}, "TimelinePlayer": { "Tracks": [
                { "Alpha": [[0, 0], [1, 1]] },
                { "Path": "Star", "Scale": [[1, 1], [2, [3, 5, 1], "InQuad"]] },
                { "Path": "Star", "Active": [[0, false], [1, true]] },
                { "Path": "Nobody", "Scale": [[0, 0]] } ] } },
            "children": [ { "name": "Star" } ] })");
    auto& player = *root.Get<TimelinePlayer>();
    const SceneObject& star = *root.Child("Star");
    bool hasEnded = false;

    player.Play([&] { hasEnded = true; });
    host->Step(0.75f, 0.75f);
    EXPECT_FLOAT_EQ(root.Get<UiGroup>()->Alpha, 0.75f);
    EXPECT_FALSE(star.OwnActive());

    player.SetTime(1.25f);
    host->Step(0.25f, 0.25f);
    EXPECT_TRUE(star.OwnActive());
    EXPECT_EQ(star.LocalScale(), Vec3(1.5f, 2, 1));

    host->Step(1, 1);
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(player.IsPlaying());
}

} // namespace
} // namespace Platform
