#include "app/StartGame.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/display/WindowLoop.h"
#include "platform/host/Host.h"

#include <cstdio>
#include <exception>
#include <filesystem>
#include <string_view>

using namespace Platform;

namespace {

int PlayInWindow()
{
    Host host({.Kind = HostKind::Window});
    AppLogic::StartGame(host);
    return RunInWindow(host);
}

/// A new game in a home of its own, so that the player's save is left alone.
int PlayOffscreen()
{
    constexpr int FramesPerSecond = 30, Seconds = 10;
    std::filesystem::remove_all("out/home");
    Host host({.Kind = HostKind::Offscreen, .HomeFolder = "out/home"});
    AppLogic::StartGame(host);
    for (int frame = 0; frame < Seconds * FramesPerSecond && !host.HasQuit(); ++frame)
        host.Step(1.0f / FramesPerSecond);
    return Graphics::Current().SavePicture("out/airport.png") ? host.ExitCode() : 1;
}

} // namespace

int main(int count, char** arguments)
{
    const bool isOffscreen = count == 2 && std::string_view(arguments[1]) == "--offscreen";
    if (count > 1 && !isOffscreen) {
        std::fprintf(stderr, "Usage: %s [--offscreen]\n", arguments[0]);
        return 2;
    }

    try {
        return isOffscreen ? PlayOffscreen() : PlayInWindow();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game could not start: %s\n", error.what());
        return 1;
    }
}
