#include "platform/ui/UiSystem.h"
#include "sim/Hands.h"
#include "support/Allocations.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

/// An event may allocate: a payment, a bubble that opens, a save. Walking, waiting and showing must not.
int LongestRunWithoutAllocating(TestGame& game)
{
    const std::function<void()> frame = [&] {
        game.Step();
        UiSystem::Get().Batch();
    };
    int longest = 0;
    for (int run = 0, count = 0; count < 600; ++count) {
        run = CountAllocations(frame) == 0 ? run + 1 : 0;
        longest = std::max(longest, run);
    }
    return longest;
}

} // namespace

TEST(SteadyFrames, OfTheWholeGameAllocateNothing)
{
    constexpr int CheckInHall = 102, HalfASecond = 15;
    TestGame game;
    game.Play(60);
    EXPECT_GE(LongestRunWithoutAllocating(game), HalfASecond);

    ASSERT_TRUE(Airport::Perform(game, ZonePageHands::OpenZone(CheckInHall)));
    EXPECT_GE(LongestRunWithoutAllocating(game), HalfASecond);
}
