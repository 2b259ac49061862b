/*
 * Checks the message bus: who is called and in what order, what happens when handlers change
 * during a send, and how merged messages are flushed. Ears record what they hear as numbers, so
 * one list shows both the calls and their order. Merged messages wait in a queue for their type
 * until PushAllMergeMessage passes them to the ordinary handlers.
 */
#include "framework/messages/MergeMessageSystem.h"

#include <gmock/gmock.h>

#include "framework/messages/Subscriptions.h"

using namespace Vornet;
using testing::ElementsAre;

namespace {

struct Ping {
    int Value = 0;
    // Merging goes by equality, so two pings merge when their values match.
    bool operator==(const Ping&) const = default;
};
struct Pong {
    bool operator==(const Pong&) const = default;
};

struct Ear {
    std::vector<int> Heard;
    void OnPing(const Ping& ping) { Heard.push_back(ping.Value); }
    // Takes its message by value and OnAnything takes none, so the tests cover these forms of
    // handler too.
    void OnPingNegated(Ping ping) { Heard.push_back(-ping.Value); }
    void OnAnything() { Heard.push_back(0); }
};

class Bus : public testing::Test {
protected:
    // Ends the run while the ears still exist, since handlers left registered point to them.
    ~Bus() override { Platform::EndRun(); }
    Ear ear, other;
};

} // namespace

TEST_F(Bus, AHandlerIsItsReceiverAndItsFunction)
{
    MessageSystem::Register<Ping>(&ear, &Ear::OnPing);
    MessageSystem::Register<Ping>(&ear, &Ear::OnPingNegated);
    MessageSystem::Register<Ping>(&ear, &Ear::OnPing);
    MessageSystem::Register<Ping>(&other, &Ear::OnPing);
    MessageSystem::Send(Ping{1});

    // With the later one gone, Ping{2} is heard as 2, -2. Removing the earlier one would give -2,
    // 2.
    MessageSystem::UnRegister<Ping>(&ear, &Ear::OnPing); // the later of the two
    MessageSystem::UnRegister<Ping>(&other, &Ear::OnPingNegated); // never registered
    MessageSystem::Send(Ping{2});
    MessageSystem::Send(Pong{});

    EXPECT_THAT(ear.Heard, ElementsAre(1, -1, 1, 2, -2));
    EXPECT_THAT(other.Heard, ElementsAre(1, 2));
}

TEST_F(Bus, ChangesDuringASendCountFromTheNextOne)
{
    Subscription once;
    // Runs first, as it is registered first. The ear it removes still hears Ping{1}, and the one
    // it adds hears nothing before Ping{2}.
    once = MessageSystem::Subscribe<Ping>([&] {
        once.Reset();
        MessageSystem::UnRegister<Ping>(&ear, &Ear::OnPing);
        MessageSystem::Register<Ping>(&other, &Ear::OnPing);
    });
    MessageSystem::Register<Ping>(&ear, &Ear::OnPing);

    MessageSystem::Send(Ping{1});
    MessageSystem::Send(Ping{2});

    EXPECT_THAT(ear.Heard, ElementsAre(1));
    EXPECT_THAT(other.Heard, ElementsAre(2));
}

TEST_F(Bus, ASendPassesOverWhatWasDestroyedMeanwhileButNotWhatWasOnlyCleared)
{
    // Optionals, so that the first handler can end their lifetime in the middle of the send.
    std::optional<Subscriptions> destroyed(std::in_place), both(std::in_place), cleared(std::in_place);
    const Subscription first = MessageSystem::Subscribe<Ping>([&] {
        destroyed.reset();
        // Clearing first must not hide the destruction that follows: this handler is skipped,
        // while the one that was just cleared is still called in this send.
        both->Clear();
        both.reset();
        cleared->Clear();
    });
    std::string called;
    destroyed->Add<Ping>([&] { called += "destroyed"; });
    both->Add<Ping>([&] { called += "both"; });
    cleared->Add<Ping>([&] { called += "cleared"; });

    MessageSystem::Send(Ping{});

    EXPECT_EQ(called, "cleared");
}

TEST_F(Bus, EqualMessagesMergeUntilTheirFlushIsOver)
{
    MessageSystem::Register<Ping>(&ear, &Ear::OnPing);
    const Subscription echo = MessageSystem::Subscribe<Ping>([](const Ping& ping) {
        MergeMessageSystem<Ping>::Send(ping);
        // The echoed ping equals one already in this flush and is dropped. The 9 is new, so it is
        // queued once and delivered in the same flush.
        MergeMessageSystem<Ping>::Send({9});
    });
    for (const int value : {1, 2, 1})
        MergeMessageSystem<Ping>::Send({value});
    EXPECT_TRUE(ear.Heard.empty());

    MessageSystem::PushAllMergeMessage();
    // The flush is over, so an equal message counts again and brings its own 9 with it.
    MergeMessageSystem<Ping>::Send({1});
    MessageSystem::PushAllMergeMessage();

    EXPECT_THAT(ear.Heard, ElementsAre(1, 2, 9, 1, 9));
}

TEST_F(Bus, AFlushThatThrowsGoesOnNextTimeWithoutRepeating)
{
    MessageSystem::Register<Ping>(&ear, &Ear::OnPing);
    MessageSystem::Register<Pong>(&ear, &Ear::OnAnything);
    // Registered after the ear, which has therefore heard the 2 by the time this throws.
    const Subscription fussy = MessageSystem::Subscribe<Ping>([](const Ping& ping) {
        if (ping.Value == 2)
            throw std::runtime_error("not two");
    });
    for (const int value : {1, 2, 3})
        MergeMessageSystem<Ping>::Send({value});
    MergeMessageSystem<Pong>::Send({});

    EXPECT_THROW(MessageSystem::PushAllMergeMessage(), std::runtime_error);
    // Goes on with 3 and then the Pong, heard as 0. The 2 counts as delivered and isn't sent
    // again.
    MessageSystem::PushAllMergeMessage();

    EXPECT_THAT(ear.Heard, ElementsAre(1, 2, 3, 0));
}
