#include "platform/host/Clock.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

Task<int> Doubled(int value, float afterSeconds)
{
    if (afterSeconds > 0)
        co_await Seconds(afterSeconds);
    if (value < 0)
        throw std::runtime_error("below zero");
    co_return 2 * value;
}

template <class Awaitable, class Result> Task<> Store(Awaitable awaitable, Result& result)
{
    result = co_await awaitable;
}

template <class Awaitable> Task<> SetAfter(Awaitable awaitable, bool& flag)
{
    co_await awaitable;
    flag = true;
}

Task<> SetOnSignal(Signal& signal, bool& flag)
{
    co_await signal;
    flag = true;
}

/// Waits for ever, holding a local by which a test sees it unwind.
Task<> Hold(std::shared_ptr<int> local)
{
    co_await Until([&] { return *local < 0; });
}

Task<> Catch(Task<int> task, std::string& message)
{
    try {
        co_await task;
    } catch (const std::exception& error) {
        message = error.what();
    }
}

Task<> StopItself(const Running<>& self, int& steps)
{
    for (;; ++steps) {
        co_await NextFrame();
        self.Stop();
    }
}

} // namespace

TEST(Task, WithNothingToWaitForItFinishesInsideTheCall)
{
    TestHost host;
    int result = 0;

    EXPECT_FALSE(Start(Store(Doubled(21, 0), result)).IsRunning());
    EXPECT_EQ(result, 42);
}

TEST(Task, EachKindOfSecondsFollowsItsOwnClock)
{
    TestHost host;
    host->Clock().SetTimeScale(0.5f);
    bool scaled = false, unscaled = false, real = false;
    Start(SetAfter(Seconds(1), scaled));
    Start(SetAfter(UnscaledSeconds(1), unscaled));
    Start(SetAfter(RealSeconds(100), real));

    host.Step(29);
    EXPECT_FALSE(unscaled);
    host.Step();
    EXPECT_TRUE(unscaled);
    EXPECT_FALSE(real);

    host->Clock().Pass(100);
    host.Step(29);
    EXPECT_TRUE(real);
    EXPECT_FALSE(scaled);
    host.Step();
    EXPECT_TRUE(scaled);
}

TEST(Task, OneStartedFirstCanBeAwaitedLater)
{
    TestHost host;
    const Running<int> early = Start(Doubled(4, 1));
    int during = 0, after = 0;

    Start(Store(early, during));
    host.Play(1);
    Start(Store(early, after));

    EXPECT_EQ(during, 8);
    EXPECT_EQ(after, 8);
}

TEST(Task, AnErrorIsTheAwaitersOrElseLogged)
{
    TestHost host;
    std::string caught;

    Start(Catch(Doubled(-1, 0.1f), caught));
    host.Play(1);
    EXPECT_EQ(caught, "below zero");
    EXPECT_TRUE(host.Errors().empty());

    Start(Doubled(-1, 0.1f));
    host.Play(1);
    EXPECT_TRUE(host.TookError("below zero (in an unobserved task)"));
}

TEST(Task, ItUnwindsWhenStoppedOrWhenItsOwnerGoes)
{
    TestHost host;
    const auto local = std::make_shared<int>();
    SceneObject& owner = host.Make(R"({ "components": { "BoxShape": {} } })");
    const Running<> free = Start(Hold(local));
    StartFor(owner, Hold(local));
    StartWhileActive(*owner.Get<BoxShape>(), Hold(local));
    const auto holders = [&] { return local.use_count() - 1; };
    EXPECT_EQ(holders(), 3);

    owner.SetActive(false);
    EXPECT_THROW(StartWhileActive(*owner.Get<BoxShape>(), Hold(local)), std::logic_error);
    owner.SetActive(true);
    host.Step();
    EXPECT_EQ(holders(), 2);

    owner.Destroy();
    host.Step();
    EXPECT_EQ(holders(), 1);

    free.Stop();
    EXPECT_EQ(holders(), 0);
}

TEST(Task, OneThatStopsItselfFinishesItsStep)
{
    TestHost host;
    Running<> self;
    int steps = 0;
    self = Start(StopItself(self, steps));

    host.Step(5);

    EXPECT_EQ(steps, 1);
    EXPECT_FALSE(self.IsRunning());
}

TEST(Task, ASignalAndACancelResumeInsideTheCall)
{
    TestHost host;
    Signal signal;
    bool wasSignalled = false;
    Start(SetOnSignal(signal, wasSignalled));
    signal.Set();
    EXPECT_TRUE(wasSignalled);

    const auto local = std::make_shared<int>();
    const CancelToken token;
    std::optional<bool> ranToItsEnd;
    Start(Store(UnlessCancelled(Hold(local), token), ranToItsEnd));
    token.Cancel();
    EXPECT_EQ(ranToItsEnd, false);
    EXPECT_EQ(local.use_count(), 1);
}

TEST(Task, AllOfSeveralEndsWithTheLast)
{
    TestHost host;
    bool isOver = false;
    Start(SetAfter(WhenAll(Seconds(2), Doubled(1, 1), Doubled(1, 0)), isOver));

    host.Step(59);
    EXPECT_FALSE(isOver);
    host.Step();
    EXPECT_TRUE(isOver);
}
