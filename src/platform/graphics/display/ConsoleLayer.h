#pragma once

#include <functional>
#include <string>

union SDL_Event;

namespace Platform {

class Display;

/// Hosts Dear ImGui above everything else on a display.
class ConsoleLayer {
public:
    /// `font` is a font file with Chinese glyphs; without one, ImGui's own serves.
    ConsoleLayer(Display& display, std::string font, std::function<void()> panels);
    ConsoleLayer(const ConsoleLayer&) = delete;
    ConsoleLayer& operator=(const ConsoleLayer&) = delete;
    ~ConsoleLayer();

    /// Shows ImGui the event. True: it is meant for the console alone.
    bool Takes(const SDL_Event& event);
    void Draw();

private:
    void FitToScreen();

    std::string _font;
    std::function<void()> _panels;
};

} // namespace Platform
