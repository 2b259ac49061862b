#include "platform/graphics/display/Display.h"

#include "platform/core/Numbers.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/gl/Gl.h"

#include <GLES2/gl2ext.h>
#include <SDL.h>
#include <dlfcn.h>
#include <link.h>

#include <algorithm>
#include <csignal>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

namespace Platform {
namespace {

constexpr double PhoneAspect = 1080.0 / 2340;
constexpr double DesktopAspect = 4.0 / 3; // shows strip, halls and meadow at once
constexpr PixelSize SmallestWindow(180, 320);

/// As high as the panels of the desktop allow, from the upper edge of what they leave free.
SDL_Rect PlaceOnDesktop(double aspect)
{
    SDL_Rect desktop{0, 0, 1920, 1080};
    SDL_GetDisplayUsableBounds(0, &desktop);
    const int frame = std::max(42, desktop.h / 28); // not known before the window exists; larger on a fine screen
    const int height = desktop.h - frame;
    const int width = std::min(Truncate(height * aspect), desktop.w - frame);
    return {desktop.x + (desktop.w - width) / 2, desktop.y, width, height};
}

void AskForOpenGlEs3()
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
        SDL_GL_SetAttribute(channel, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // the scene brings its own
}

// On a screen that can hold sRGB, OpenGL ES takes every colour for linear light and would write it too pale.
void WriteColoursAsTheyAre()
{
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control"))
        glDisable(GL_FRAMEBUFFER_SRGB_EXT);
}

// Drivers keep tables for the life of the process, and would leak them each time they are unloaded with a display.
void KeepDriverLoaded()
{
    std::vector<std::string> libraries;
    const auto note = [](dl_phdr_info* library, size_t, void* list) {
        static_cast<std::vector<std::string>*>(list)->emplace_back(library->dlpi_name);
        return 0;
    };
    dl_iterate_phdr(note, &libraries);
    for (const std::string& library : libraries)
        dlopen(library.c_str(), RTLD_LAZY | RTLD_NOLOAD);
}

} // namespace

Display::Display(const std::string& title, std::optional<PixelSize> offscreenSize) : _isWindow(!offscreenSize)
{
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, _isWindow ? "0" : "1"); // only a window's loop hears of signals
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1"); // no field shows unfinished text, so the list does
    if (_isWindow)
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    else
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("There is no display: ") + SDL_GetError());

    AskForOpenGlEs3();
    const SDL_Rect place = _isWindow ? PlaceOnDesktop(PhoneAspect) : SDL_Rect{0, 0, offscreenSize->x, offscreenSize->y};
    _window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (_isWindow ? SDL_WINDOW_HIDDEN : 0));
    _context = _window ? SDL_GL_CreateContext(_window) : nullptr;
    if (!_context) {
        const std::string reason = SDL_GetError();
        Close();
        throw std::runtime_error("OpenGL ES 3 can't be started: " + reason);
    }
    if (_isWindow)
        ShowWindow();
    SDL_GL_SetSwapInterval(0);
    WriteColoursAsTheyAre();
    KeepDriverLoaded();
}

void Display::ShowWindow()
{
    if (!IsSoftwareRenderer()) { // which would need twice the time for a wide picture
        const SDL_Rect place = PlaceOnDesktop(DesktopAspect);
        SDL_SetWindowSize(_window, place.w, place.h);
        SDL_SetWindowPosition(_window, place.x, place.y);
    }
    SDL_SetWindowMinimumSize(_window, SmallestWindow.x, SmallestWindow.y);
    SDL_ShowWindow(_window);
}

Display::~Display()
{
    Close();
}

void Display::Close()
{
    GlName::ForgetAll();
    if (_context)
        SDL_GL_DeleteContext(_context);
    if (_window)
        SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// A bare X server starts anew when its last client leaves. Refused meanwhile, SDL would take its offscreen driver.
bool Display::OpenDesktop(const std::string& programName)
{
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", programName.c_str(), /*overwrite=*/0);
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // an idle game stays open all day
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

void Display::ShowErrorBox(const std::string& title, const std::string& text)
{
    for (const int ending : {SIGINT, SIGTERM}) // which SDL turns into an event that the box doesn't hear
        std::signal(ending, SIG_DFL);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

float Display::Dpi() const
{
    float dpi = 0;
    return _window && SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(_window), &dpi, nullptr, nullptr) == 0 ? dpi : 0;
}

PixelSize Display::Size() const
{
    PixelSize size;
    SDL_GL_GetDrawableSize(_window, &size.x, &size.y);
    return glm::max(size, 1);
}

Vec2 Display::ToPixels(Vec2 windowPoint) const
{
    PixelSize points;
    SDL_GetWindowSize(_window, &points.x, &points.y);
    const Vec2 share = windowPoint / Vec2(glm::max(points, 1));
    return Vec2(share.x, 1 - share.y) * Vec2(Size());
}

Vec2 Display::ToWindowPoint(Vec2 pixel) const
{
    PixelSize points;
    SDL_GetWindowSize(_window, &points.x, &points.y);
    const Vec2 share = pixel / Vec2(Size());
    return Vec2(share.x, 1 - share.y) * Vec2(points);
}

bool Display::IsHidden() const
{
    return (SDL_GetWindowFlags(_window) & SDL_WINDOW_HIDDEN) != 0;
}

bool Display::IsFullScreen() const
{
    return (SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN) != 0;
}

void Display::SetFullScreen(bool isFullScreen)
{
    if (_isWindow)
        SDL_SetWindowFullscreen(_window, isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Display::SetIcon(const Texture& picture)
{
    std::vector<uint8_t> pixels(picture.Pixels().begin(), picture.Pixels().end());
    for (size_t at = 0; at < pixels.size(); at += 4) {
        for (size_t channel = at; channel < at + 3; ++channel) // the desktop multiplies by alpha itself
            pixels[channel] = static_cast<uint8_t>(pixels[channel] * 255 / std::max<int>(pixels[at + 3], 1));
    }
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(
        pixels.data(), picture.Width(), picture.Height(), 32, 4 * picture.Width(), SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(_window, icon);
    SDL_FreeSurface(icon);
}

void Display::TakeTextFor(const std::optional<Rect>& field)
{
    std::optional<Rect> area;
    if (field)
        area = {ToWindowPoint({field->Min.x, field->Max.y}), ToWindowPoint({field->Max.x, field->Min.y})};
    const std::optional<Rect> before = std::exchange(_textArea, area);
    if (area == before)
        return;

    if (area) {
        const PixelSize corner = area->Min, size = area->Size();
        const SDL_Rect rect{corner.x, corner.y, size.x, size.y};
        SDL_SetTextInputRect(&rect);
        if (!before)
            SDL_StartTextInput();
    } else {
        SDL_StopTextInput(); // which closes a list that is still open
        if (!SDL_HasScreenKeyboardSupport()) // a desktop goes on sending text, which the console needs
            SDL_StartTextInput();
    }
}

void Display::Present()
{
    SDL_GL_SwapWindow(_window);
}

} // namespace Platform
