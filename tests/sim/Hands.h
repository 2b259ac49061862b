#pragma once

#include "app/autoplay/ZonePageHands.h"
#include "platform/tasks/Running.h"
#include "support/TestGame.h"

namespace Airport {

inline Platform::Task<> KeepResult(Platform::Task<bool> taps, bool& result)
{
    result = co_await std::move(taps);
}

/// Plays until the taps are done, and tells whether they led where they should.
inline bool Perform(TestGame& game, Platform::Task<bool> taps)
{
    bool result = false;
    const Platform::Running<> running = Platform::Start(KeepResult(std::move(taps), result));
    game.PlayUntil([&] { return !running.IsRunning(); });
    running.Stop();
    return result;
}

} // namespace Airport
