#include "platform/graphics/display/WindowLoop.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Preferences.h"
#include "support/TestHost.h"

#include <csignal>
#include <gtest/gtest.h>

namespace Platform {
namespace {

TEST(Window, ClosesInOrderWithTheTerminalThatItWasStartedFrom)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    TestHost host({.Kind = HostKind::Window});
    host->FrameLoop().InsertAfter(Phase::Update, "Terminal", [] {
        std::raise(SIGPIPE); // nobody reads the log any more
        std::raise(SIGHUP);
    });

    RunInWindow(*host);

    EXPECT_TRUE(host->IsPaused()) << "nothing has been saved";
}

} // namespace
} // namespace Platform
