#include "platform/graphics/display/WindowLoop.h"

#include "platform/graphics/Graphics.h"
#include "platform/graphics/display/ConsoleLayer.h"
#include "platform/graphics/display/Display.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <stdexcept>
#include <thread>

namespace Platform {
namespace {

Key KeyOf(SDL_Keycode code)
{
    switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Key::Enter;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    default:
        return Key::Other;
    }
}

/// Tells the host and its input what SDL reports.
class WindowEvents {
public:
    WindowEvents(Host& host, Display& display) : _host(host), _input(host.Input()), _display(display) { }

    void Hear(const SDL_Event& event)
    {
        if (ConsoleLayer* console = Graphics::Current().Console(); console && console->Takes(event))
            return;

        switch (event.type) {
        case SDL_QUIT:
            return _host.RequestQuit();
        case SDL_APP_WILLENTERBACKGROUND:
            return _host.SetPaused(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return _host.SetPaused(false);
        case SDL_WINDOWEVENT:
            return HearWindow(event.window);
        case SDL_KEYDOWN:
            if (!event.key.repeat || event.key.keysym.sym == SDLK_BACKSPACE)
                _input.PressKey(KeyOf(event.key.keysym.sym));
            return;
        case SDL_KEYUP:
            return _input.ReleaseKey(KeyOf(event.key.keysym.sym));
        case SDL_TEXTINPUT:
            return _input.Type(event.text.text);
        case SDL_MOUSEWHEEL:
            return _input.TurnWheel(event.wheel.preciseY);
        case SDL_MOUSEMOTION:
            return HearMouse(PointerAction::Move, event.motion, SDL_BUTTON_LEFT);
        case SDL_MOUSEBUTTONDOWN:
            return HearMouse(PointerAction::Down, event.button, event.button.button);
        case SDL_MOUSEBUTTONUP:
            return HearMouse(PointerAction::Up, event.button, event.button.button);
        case SDL_FINGERDOWN:
            return HearFinger(PointerAction::Down, event.tfinger);
        case SDL_FINGERMOTION:
            return HearFinger(PointerAction::Move, event.tfinger);
        case SDL_FINGERUP:
            return HearFinger(PointerAction::Up, event.tfinger);
        }
    }

private:
    void HearWindow(const SDL_WindowEvent& event)
    {
        // Not what the event says: GNOME, KDE and Xfce call a window maximised after they have minimised it.
        _host.SetPaused(_display.IsHidden());
        switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return _host.SetFocused(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            for (const Input::HeldPointer& held : _input.HeldPointers())
                _input.Send({PointerAction::Cancel, held.Position, held.Id, held.Button});
            return _host.SetFocused(false);
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return Graphics::Current().ReadDisplaySize();
        }
    }

    template <class MouseEvent> void HearMouse(PointerAction action, const MouseEvent& event, int button)
    {
        if (event.which == SDL_TOUCH_MOUSEID || button > SDL_BUTTON_RIGHT)
            return;
        constexpr std::array buttons{PointerButton::Left, PointerButton::Middle, PointerButton::Right};
        _input.Send({action, _display.ToPixels(Vec2(event.x, event.y)), 0, buttons[button - SDL_BUTTON_LEFT]});
    }

    void HearFinger(PointerAction action, const SDL_TouchFingerEvent& event)
    {
        if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT) // a touchpad moves the mouse
            return;
        const int id = 1 + static_cast<int>(event.fingerId & 0xFFFFFF);
        _input.Send({action, Vec2(event.x, 1 - event.y) * Vec2(_display.Size()), id});
    }

    Host& _host;
    Input& _input;
    Display& _display;
};

/// When the terminal closes, the game quits as by the window's cross. Under `nohup`, which has the signal ignored, it
/// stays. And it stays when only the reader of its log has gone.
void HeedTheTerminal()
{
    std::signal(SIGPIPE, SIG_IGN);
    if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN)
        std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }); // SDL answers with `SDL_QUIT`
}

} // namespace

int RunInWindow(Host& host)
{
    using SteadyClock = std::chrono::steady_clock;

    Graphics& graphics = Graphics::Current();
    if (!graphics.OpenedDisplay())
        throw std::logic_error("This host has no window");
    Display& display = *graphics.OpenedDisplay();
    WindowEvents events(host, display);
    HeedTheTerminal();

    auto nextFrame = SteadyClock::now();
    while (!host.HasQuit()) {
        if (host.IsPaused())
            SDL_WaitEvent(nullptr);
        for (SDL_Event event; SDL_PollEvent(&event);)
            events.Hear(event);
        host.StepInRealTime();
        display.TakeTextFor(host.Input().TextField());

        const auto frame = std::chrono::microseconds(1'000'000 / graphics.TargetFrameRate());
        nextFrame = std::max(nextFrame + frame, SteadyClock::now()); // a late frame isn't made up for
        std::this_thread::sleep_until(nextFrame);
    }
    return host.ExitCode();
}

} // namespace Platform
