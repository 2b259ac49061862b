#include "app/StartGame.h"
#include "app/autoplay/Playthrough.h"
#include "platform/core/Log.h"
#include "platform/graphics/display/WindowLoop.h"
#include "platform/host/Files.h"
#include "platform/host/Host.h"

#include <fmt/core.h>

#include <cstdlib>
#include <string_view>

using namespace Platform;

namespace {

constexpr const char* PictureFolder = "out";
constexpr const char* OffscreenHome = "out/home";

int PlayInWindow()
{
    Host host({.Kind = HostKind::Window});
    AppLogic::StartGame(host);
    return RunInWindow(host);
}

/// A new game in a home of its own, so that the player's save is left alone.
int PlayOffscreen(int minutes)
{
    int errors = 0;
    const LogListener listener([&](const LogEntry& entry) { errors += entry.IsError(); });
    Log::PrintFrom(LogKind::Warning);
    Files(OffscreenHome).WipeDataFolder();

    Host host({.Kind = HostKind::Offscreen, .HomeFolder = OffscreenHome, .Seed = 1});
    AppLogic::StartGame(host);
    AppLogic::Playthrough play;
    for (const int minute : AppLogic::Playthrough::PictureMinutes)
        if (minute < minutes)
            play.PlayToPicture(minute, PictureFolder);
    play.PlayToPicture(minutes, PictureFolder);

    fmt::print("{}Pictures of the screen are in {}/.\n", play.Story(), PictureFolder);
    if (play.Player().Services() == 0)
        Log::Error("No guest was served");
    return errors == 0 ? 0 : 1;
}

} // namespace

int main(int count, char** arguments)
try {
    if (count == 1)
        return PlayInWindow();

    const int minutes = count == 3 ? std::atoi(arguments[2]) : 1;
    if (count <= 3 && std::string_view(arguments[1]) == "--offscreen" && minutes > 0)
        return PlayOffscreen(minutes);

    fmt::print(stderr, "usage: {} [--offscreen [MINUTES]]\n", arguments[0]);
    return 2;
} catch (const std::exception& error) {
    fmt::print(stderr, "The game can't go on: {}\n", error.what());
    return 1;
}
