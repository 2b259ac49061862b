#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Platform {

class Assets;
class Clock;
class Files;
class FrameLoop;
class Input;
class PhoneStandIn;
class Pools;
class Preferences;
class Random;
class Scenes;
class TaskRunner;
class Types;
class Workers;
struct Device;

enum class HostKind {
    Headless, // time moves by hand; nothing is drawn or heard
    Offscreen, // the same, but frames can be drawn and saved as pictures
    Window,
};

struct HostOptions {
    HostKind Kind = HostKind::Headless;
    std::string ContentFolder; // what the content build wrote; empty: "content" beside the program
    std::string HomeFolder; // holds the data folder and, beside it, the preferences; empty: the user's own
    std::optional<uint64_t> Seed; // none: another game every time
    int ScreenWidth = 1080, ScreenHeight = 2340; // pixels; a window chooses its own size
};

/// The machine as the game sees it: time, chance, files, input, screen and sound. One at a time in a process,
/// and one at a time on a home folder: a second throws `FolderLock::Taken`.
class Host {
public:
    explicit Host(HostOptions options);
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;
    ~Host(); // stops every task, destroys every object, ends the run states

    static Host& Current(); // throws when there is none
    static Host* CurrentOrNone();
    static std::string UsersHomeFolder();

    const HostOptions& Options() const { return _options; }

    Platform::Assets& Assets();
    Platform::Clock& Clock();
    Platform::Device& Device();
    Platform::Files& Files();
    Platform::FrameLoop& FrameLoop();
    Platform::Input& Input();
    PhoneStandIn& Phone();
    Platform::Pools& Pools();
    Platform::Preferences& Preferences();
    Platform::Random& Random();
    Platform::Scenes& Scenes();
    Platform::TaskRunner& Tasks();
    Platform::Types& Types();
    Platform::Workers& Workers();

    /// Runs one frame with exactly these times. While paused, only the clocks move.
    void Step(float scaledSeconds, float unscaledSeconds);
    /// Runs one frame, with the scaled time that the time scale gives.
    void Step(float unscaledSeconds);
    /// Runs one frame with the time that has really passed since the last one. A gap of many seconds (the machine has
    /// slept) is told as a pause that began at the last frame.
    void StepInRealTime();

    /// Going to the background and back. Every component hears it at once.
    void SetPaused(bool paused);
    bool IsPaused() const { return _isPaused; }
    void SetFocused(bool focused);
    bool IsFocused() const { return _isFocused; }

    /// A handler answers false to refuse.
    void AddQuitHandler(std::function<bool()> handler);
    /// Asks the handlers at the start of the next frame; if none refuses, every component hears `Quitting`.
    void RequestQuit();
    /// Logs why the game can't go on, and quits with a failing exit code without asking anybody.
    void Fail(const std::string& reason);
    bool HasQuit() const { return _hasQuit; }
    const std::optional<std::string>& Failure() const { return _failure; } // the reason given to `Fail`
    int ExitCode() const { return _failure ? 1 : 0; }

private:
    struct Services;

    void QuitIfRequested();

    HostOptions _options;
    std::unique_ptr<Services> _services;
    std::vector<std::function<bool()>> _quitHandlers;
    bool _isPaused = false;
    bool _isFocused = true;
    bool _isQuitRequested = false;
    bool _hasQuit = false;
    std::optional<std::string> _failure;
};

} // namespace Platform
