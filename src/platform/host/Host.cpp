/*
 * Builds the services a game runs on, steps them frame by frame and takes them down in a fixed
 * order. The constructor fills in missing options, creates `Services` and only then makes the host
 * current; the destructor keeps it current until the services are gone, so hooks that run during
 * teardown still find it. A step moves the clocks, settles a pending quit and, unless paused or
 * quit, runs the frame loop. Pausing and quitting tell the components first and write the
 * preferences afterwards.
 */
#include "platform/host/Host.h"

#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/core/Log.h"
#include "platform/core/Random.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Device.h"
#include "platform/host/Files.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Input.h"
#include "platform/host/PhoneStandIn.h"
#include "platform/host/Preferences.h"
#include "platform/host/Workers.h"
#include "platform/scene/ComponentLife.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Running.h"

#include <SDL_error.h>
#include <SDL_filesystem.h>

#include <algorithm>
#include <random>
#include <stdexcept>

namespace Platform {
namespace {

Host* current = nullptr;

// Takes over a string that SDL allocated: it is copied, then freed here. The result has no
// trailing separator, so callers add their own slash: "/games/sunny/" becomes "/games/sunny".
std::string TakeFolder(char* fromSdl)
{
    if (!fromSdl)
        throw std::runtime_error(std::string("The system gives the game no folder: ") + SDL_GetError());
    std::string folder = fromSdl;
    SDL_free(fromSdl);
    folder.pop_back(); // the closing separator
    return folder;
}

/// A handler that throws doesn't keep the player from leaving.
bool Agrees(const std::function<bool()>& quitHandler)
{
    bool agrees = true;
    Guarded("a quit handler", [&] { agrees = quitHandler(); });
    return agrees;
}

// Fills in what the caller left open. A drawn seed is stored in the options, so `Options()` tells
// which seed is in use even when none was given.
HostOptions Completed(HostOptions options)
{
    if (options.ContentFolder.empty())
        options.ContentFolder = TakeFolder(SDL_GetBasePath()) + "/content";
    if (options.HomeFolder.empty())
        options.HomeFolder = Host::UsersHomeFolder();
    if (!options.Seed)
        options.Seed = std::random_device()();
    return options;
}

} // namespace

// Members are built in the order of declaration and destroyed in reverse, so a service stands
// below those it is given: `Preferences` below `Workers`, `Assets` below `Types`, `Pools` below
// `Scenes`.
struct Host::Services {
    // Without a window the clock is moved by hand and jobs run inside the call, so no job is still
    // running on another thread when a frame goes on.
    Services(Host& host, const HostOptions& options)
        : HomeLock(options.HomeFolder),
          IsWindow(options.Kind == HostKind::Window),
          Device(IsWindow ? Device::OfThisMachine() : Platform::Device()),
          Clock(/*isMovedByHand=*/!IsWindow),
          Random(*options.Seed),
          Workers(IsWindow ? Workers::Mode::Threads : Workers::Mode::InsideCall),
          Files(options.HomeFolder + "/data"),
          Preferences(options.HomeFolder, Workers),
          Phone(options.HomeFolder + "/cloud"),
          Assets(Types, options.ContentFolder),
          Pools(Scenes),
          FrameLoop(host)
    {
        Device.ScreenWidth = options.ScreenWidth;
        Device.ScreenHeight = options.ScreenHeight;
    }

    FolderLock HomeLock; // first, so that it outlasts every write
    bool IsWindow;
    Platform::Device Device;
    Platform::Clock Clock;
    Platform::Random Random;
    Platform::Input Input;
    Platform::Workers Workers;
    Platform::Files Files;
    Platform::Preferences Preferences;
    PhoneStandIn Phone;
    Platform::Types Types;
    Platform::Assets Assets;
    Platform::Scenes Scenes;
    Platform::Pools Pools;
    TaskRunner Tasks;
    Platform::FrameLoop FrameLoop;
};

Host::Host(HostOptions options) : _options(Completed(std::move(options)))
{
    if (current)
        throw std::logic_error("A process has one host at a time");
    // Until `current` is set below, `Host::Current()` throws, so a service that needs the host
    // while being built must be handed it, as `FrameLoop` is.
    _services = std::make_unique<Services>(*this, _options);
    RegisterPlatformTypes(Types());
    current = this;
    if (_options.Kind == HostKind::Headless)
        return;
    try {
        Graphics::Current().OpenDisplay(_options.Kind == HostKind::Window);
    } catch (...) {
        // A constructor that throws gets no destructor call, so the run and `current` are put back
        // here; `_services` is a member and frees itself. Otherwise `current` would point to a
        // dead host and block the next one.
        EndRun();
        current = nullptr;
        throw;
    }
}

Host::~Host()
{
    // Runs before and after the first `EndRun`, so whatever the end of a run still starts or
    // creates is swept up too. Jobs finish before destroyed objects are freed, as a job may still
    // use them.
    const auto destroyAllThatRuns = [&] {
        Tasks().StopAll();
        Scenes().DestroyAll();
        Tasks().StopAll(); // what the last hooks started
        Workers().FinishRunningJobs();
        Scenes().Life().FreeDestroyed();
    };
    _hasQuit = true;
    Workers().FinishRunningJobs();
    destroyAllThatRuns();
    EndRun();
    destroyAllThatRuns();
    Assets().CloseAll();
    EndRun();
    _services.reset();
    current = nullptr;
}

Host& Host::Current()
{
    if (!current)
        throw std::logic_error("There is no host");
    return *current;
}

Host* Host::CurrentOrNone()
{
    return current;
}

std::string Host::UsersHomeFolder()
{
    return TakeFolder(SDL_GetPrefPath("", "sunny-terminal"));
}

// clang-format off
Assets& Host::Assets() { return _services->Assets; }
Clock& Host::Clock() { return _services->Clock; }
Device& Host::Device() { return _services->Device; }
Files& Host::Files() { return _services->Files; }
FrameLoop& Host::FrameLoop() { return _services->FrameLoop; }
Input& Host::Input() { return _services->Input; }
PhoneStandIn& Host::Phone() { return _services->Phone; }
Pools& Host::Pools() { return _services->Pools; }
Preferences& Host::Preferences() { return _services->Preferences; }
Random& Host::Random() { return _services->Random; }
Scenes& Host::Scenes() { return _services->Scenes; }
TaskRunner& Host::Tasks() { return _services->Tasks; }
Types& Host::Types() { return _services->Types; }
Workers& Host::Workers() { return _services->Workers; }
// clang-format on

void Host::Step(float scaledSeconds, float unscaledSeconds)
{
    // Both calls come before the pause check: the clocks go on during a pause, and a quit
    // requested while paused is still answered.
    Clock().Pass(unscaledSeconds);
    QuitIfRequested();
    if (_isPaused || _hasQuit)
        return;
    Clock().BeginFrame(scaledSeconds, unscaledSeconds);
    FrameLoop().RunFrame();
}

void Host::Step(float unscaledSeconds)
{
    Step(Clock().Scale(unscaledSeconds), unscaledSeconds);
}

void Host::StepInRealTime()
{
    // The hold spans only the first `SetPaused`, so the pause is told at the time of the last
    // frame and the return at the present time.
    if (!_isPaused && Clock().HasSlept()) {
        Clock().HoldAtLastFrame(true);
        SetPaused(true);
        Clock().HoldAtLastFrame(false);
        SetPaused(false);
    }
    Step(Clock().MeasureFrame());
}

void Host::SetPaused(bool paused)
{
    if (std::exchange(_isPaused, paused) == paused)
        return;
    // Told before the write, so settings that components change on hearing of the pause still
    // reach the disk.
    Scenes().Life().TellPaused(paused);
    if (paused)
        Preferences().WriteNow();
    else
        Clock().NoteResumed();
}

void Host::SetFocused(bool focused)
{
    if (std::exchange(_isFocused, focused) != focused)
        Scenes().Life().TellFocused(focused);
}

void Host::AddQuitHandler(std::function<bool()> handler)
{
    _quitHandlers.push_back(std::move(handler));
}

void Host::RequestQuit()
{
    _isQuitRequested = true;
}

void Host::Fail(const std::string& reason)
{
    Log::Error(reason);
    _failure = reason;
    RequestQuit();
}

void Host::QuitIfRequested()
{
    // The request is cleared before the handlers are asked, so a refusal settles it and the next
    // frame doesn't ask again.
    if (!std::exchange(_isQuitRequested, false) || _hasQuit)
        return;
    // The first refusal ends the asking, so later handlers may hear nothing. With no handlers the
    // quit goes ahead.
    if (!_failure && !std::ranges::all_of(_quitHandlers, Agrees))
        return;
    if (!_failure)
        SetPaused(true); // as a phone does first: on hearing `Quitting` it is too late to save
    // Set before the hooks run, so a component that looks at `HasQuit` while hearing `Quitting`
    // already gets true.
    _hasQuit = true;
    Scenes().Life().TellQuitting();
    Preferences().WriteNow();
}

} // namespace Platform
