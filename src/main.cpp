/*
 * Starts the game and picks how it runs: in a window, by itself off screen, or as a tour that
 * reports features never met. main reads the arguments. The window path shows a failed launch in
 * an error box, while both offscreen ways share PlayOffscreen and hand it a script that drives a
 * Playthrough. The exit code is 0 for success, 1 for a failure and 2 for arguments that don't fit.
 */
#include "app/StartGame.h"
#include "app/autoplay/Playthrough.h"
#include "app/launch/FailureMessage.h"
#include "framework/console/GameConsoleConfig.h"
#include "platform/core/Log.h"
#include "platform/graphics/display/Display.h"
#include "platform/graphics/display/WindowLoop.h"
#include "platform/host/Device.h"
#include "platform/host/Files.h"
#include "platform/host/Host.h"

#include <fmt/core.h>

#include <charconv>
#include <string_view>

using namespace Platform;

namespace {

constexpr const char* PictureFolder = "out";
constexpr const char* OffscreenHome = "out/home";
constexpr int LastDayOfTour = 7;
constexpr const char* Usage = "usage: {} [--help | --offscreen [MINUTES] | --tour]";

/// Gives the reason when the launch has failed.
std::optional<std::string> RunGameInWindow()
{
    Log::PrintFrom(LogKind::Warning);
    Host host({.Kind = HostKind::Window});
    AppLogic::StartGame(host);
    // What StartGame itself logs is still filtered from Warning on; a debug config changes that
    // afterwards.
    if (Vornet::GameConsoleConfig::Instance().IsDebug)
        Log::PrintFrom(LogKind::Log);
    RunInWindow(host);
    return host.Failure();
}

int PlayInWindow()
{
    const Device device = Device::OfThisMachine();
    if (!Display::OpenDesktop(device.ProductName)) {
        Log::Print("There is no display to open a window on. With --offscreen the game plays by itself.");
        return 1;
    }

    std::string homeFolder; // empty when it can't be made
    // Takes homeFolder by reference and is called after the failure, so it sees the folder if that
    // was found in time.
    const auto words = [&] { return AppLogic::FailureMessage(homeFolder, device); };
    std::string message;
    try {
        homeFolder = Host::UsersHomeFolder();
        const std::optional<std::string> failure = RunGameInWindow();
        if (!failure)
            return 0;
        message = words().CannotStart(*failure);
    } catch (const FolderLock::Taken&) {
        message = words().AlreadyRunning();
    } catch (const std::exception& error) {
        message = words().CannotStart(error.what());
    }
    Log::Print(message);
    Display::ShowErrorBox(device.ProductName, message);
    return 1;
}

void PlayMinutes(AppLogic::Playthrough& play, int minutes)
{
    // With marks at 1, 5 and 10, say, 7 minutes give pictures at 1, 5 and 7. A mark equal to
    // minutes is left to the last call, so it isn't played to twice.
    for (const int minute : AppLogic::Playthrough::PictureMinutes)
        if (minute < minutes)
            play.PlayToPicture(minute, PictureFolder);
    play.PlayToPicture(minutes, PictureFolder);
}

void PlayTour(AppLogic::Playthrough& play)
{
    PlayMinutes(play, AppLogic::Playthrough::PictureMinutes.back());
    play.PlayUntilAllIsMet(LastDayOfTour);
    // PlayOffscreen counts logged errors, so one unmet feature is enough to make the tour fail.
    for (const std::string_view feature : play.FeaturesNeverMet())
        Log::Error(fmt::format("The tour has never met this: {}", feature));
}

/// A new game in a home of its own, so that the player's save is left alone.
int PlayOffscreen(const std::function<void(AppLogic::Playthrough&)>& script)
{
    int errors = 0;
    // Listens before the game starts, so that errors from the launch count as well as those from
    // the play. A single one turns the exit code to 1.
    const LogListener listener([&](const LogEntry& entry) { errors += entry.IsError(); });
    Log::PrintFrom(LogKind::Warning);
    // OffscreenHome lies inside this folder, so the lock has to come before the wipe and is held
    // until the return.
    const FolderLock lock(PictureFolder); // another run may still be playing in there
    Files(OffscreenHome).WipeDataFolder();

    // Made after the wipe, so that the game starts without an old save. The seed is the same for
    // each run.
    Host host({.Kind = HostKind::Offscreen, .HomeFolder = OffscreenHome, .Seed = 1});
    AppLogic::StartGame(host);
    AppLogic::Playthrough play;
    script(play);
    play.PlayToAircraftPicture(PictureFolder);

    fmt::print("{}Pictures of the screen are in {}/.\n", play.Story(), PictureFolder);
    if (play.Player().Services() == 0)
        Log::Error("No guest was served");
    return errors == 0 ? 0 : 1;
}

// Finding the folder can throw. The reason then takes the sentence's place, and the help is still
// printed.
std::string WhereTheSaveLies()
try {
    return fmt::format("Its save lies in {}/data/Save.", Host::UsersHomeFolder());
} catch (const std::exception& error) {
    return error.what();
}

int PrintHelp(const char* program)
{
    fmt::print(
        "{}\n"
        "Without arguments the game opens in a window. {}\n"
        "With --offscreen a new game plays by itself for a minute, or for MINUTES, and on to the next\n"
        "flight, and leaves pictures in {}/. With --tour it plays for days, and fails unless it meets every feature.\n",
        fmt::format(Usage, program), WhereTheSaveLies(), PictureFolder);
    return 0;
}

/// None unless the whole text is a number above 0.
std::optional<int> ParseMinutes(std::string_view text)
{
    int minutes = 0;
    // Reading stops at the first character that doesn't belong to the number: 5 passes, 5m leaves
    // end short of the text, and 0 or -3 fail the last test. A number too large for an int comes
    // back as an error.
    const auto [end, error] = std::from_chars(text.begin(), text.end(), minutes);
    return error == std::errc() && end == text.end() && minutes > 0 ? std::optional(minutes) : std::nullopt;
}

} // namespace

int main(int count, char** arguments)
try {
    if (count == 1)
        return PlayInWindow();

    const std::string_view option = arguments[1];
    if (count == 2 && option == "--help")
        return PrintHelp(arguments[0]);
    if (count == 2 && option == "--tour")
        return PlayOffscreen(PlayTour);

    // Without a number it is 1 minute. More than three arguments also give 1 here, but the next
    // test sends them on to the usage line.
    const std::optional<int> minutes = count == 3 ? ParseMinutes(arguments[2]) : 1;
    if (count <= 3 && option == "--offscreen" && minutes)
        return PlayOffscreen([&](AppLogic::Playthrough& play) { PlayMinutes(play, *minutes); });

    Log::Print(fmt::format(Usage, arguments[0]));
    return 2;
} catch (const std::exception& error) {
    Log::Print(fmt::format("The game can't go on: {}", error.what()));
    return 1;
}
