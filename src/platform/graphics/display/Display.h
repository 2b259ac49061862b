#pragma once

#include "platform/graphics/Geometry.h"

#include <optional>
#include <string>

struct SDL_Window;

namespace Platform {

class Texture;

/// An OpenGL ES 3 context with something to draw on. One at a time in a process.
class Display {
public:
    /// Without a size it is a window as high as the desktop, wide where a graphics card draws and else like a phone;
    /// with one, a surface that nobody sees.
    /// Throws with the reason when the machine has no such thing.
    Display(const std::string& title, std::optional<PixelSize> offscreenSize);
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;
    ~Display();

    /// False when this machine can't open a window that somebody could see. Else the desktop stays open until the
    /// process ends, so that the window and the error box find it. It lists the program by this name.
    static bool OpenDesktop(const std::string& programName);
    /// The system's own box, which needs no display of ours. Returns when it has been closed.
    static void ShowErrorBox(const std::string& title, const std::string& text);

    bool IsWindow() const { return _isWindow; }
    PixelSize Size() const;
    float Dpi() const; // 0 offscreen, or where the system doesn't say
    Vec2 ToPixels(Vec2 windowPoint) const; // from SDL's top left to the game's bottom left
    Vec2 ToWindowPoint(Vec2 pixel) const; // and back
    bool IsHidden() const; // minimised, for example
    bool IsFullScreen() const;
    void SetFullScreen(bool isFullScreen);
    void SetIcon(const Texture& picture); // which has its pixels, multiplied by their alpha
    /// Says where the field lies that is typed into, in pixels: the input method's list opens below it.
    void TakeTextFor(const std::optional<Rect>& field);
    void Present();

    SDL_Window* Window() const { return _window; }
    void* Context() const { return _context; }

private:
    void ShowWindow();
    void Close();

    bool _isWindow;
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    std::optional<Rect> _textArea; // in the window's points
};

} // namespace Platform
