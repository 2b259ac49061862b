#include "platform/graphics/display/ConsoleLayer.h"

#include "platform/core/Log.h"
#include "platform/graphics/display/Display.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <backends/imgui_impl_opengl3.h>
#include <imgui.h>
#include <imgui_internal.h>

#if __has_include(<backends/imgui_impl_sdl2.h>)
#include <backends/imgui_impl_sdl2.h>
#else
#include <backends/imgui_impl_sdl.h> // its name in Debian 12
#endif

#include <algorithm>

namespace Platform {
namespace {

constexpr float ReferenceWidth = 1080;
constexpr float ReferenceHeight = 1920;
constexpr float TextHeightOnReference = 32;
constexpr float StyleScaleOnReference = 2.5f;
constexpr float GlyphHeight = 17; // all Chinese glyphs just fit one texture of 4096 by 2048

// ImGui itself would know only a frame later, and a finger doesn't hover before it touches.
bool HasWindowAt(float x, float y)
{
    return std::ranges::any_of(ImGui::GetCurrentContext()->Windows, [&](const ImGuiWindow* window) {
        return window->Active && !window->Hidden && !(window->Flags & ImGuiWindowFlags_NoMouseInputs)
            && window->Rect().Contains(ImVec2(x, y));
    });
}

// Debian builds ImGui for desktop OpenGL, and some of what it asks for is unknown to ES.
void ForgetUnknownNames()
{
    while (glGetError() == GL_INVALID_ENUM) { }
}

} // namespace

ConsoleLayer::ConsoleLayer(Display& display, std::string font, std::function<void()> panels)
    : _font(std::move(font)), _panels(std::move(panels))
{
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;

    ImFontConfig config;
    config.SizePixels = GlyphHeight;
    config.OversampleH = 1;
    config.FontDataOwnedByAtlas = false;
    if (_font.empty()) {
        io.Fonts->AddFontDefault(&config);
    } else {
        io.Fonts->AddFontFromMemoryTTF(
            _font.data(), static_cast<int>(_font.size()), GlyphHeight, &config, io.Fonts->GetGlyphRangesChineseFull());
    }

    ImGui_ImplSDL2_InitForOpenGL(display.Window(), display.Context());
    ImGui_ImplOpenGL3_Init("#version 300 es");
    ImGui_ImplOpenGL3_CreateDeviceObjects();
    ForgetUnknownNames();
    io.Fonts->ClearTexData();
}

ConsoleLayer::~ConsoleLayer()
{
    ImGui_ImplOpenGL3_Shutdown();
    ImGui_ImplSDL2_Shutdown();
    ImGui::DestroyContext();
}

bool ConsoleLayer::Takes(const SDL_Event& event)
{
    ImGui_ImplSDL2_ProcessEvent(&event);
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        return HasWindowAt(event.button.x, event.button.y);
    case SDL_FINGERDOWN:
        return HasWindowAt(
            event.tfinger.x * ImGui::GetIO().DisplaySize.x, event.tfinger.y * ImGui::GetIO().DisplaySize.y);
    case SDL_MOUSEWHEEL:
        return ImGui::GetIO().WantCaptureMouse;
    case SDL_KEYDOWN:
    case SDL_TEXTINPUT:
        return ImGui::GetIO().WantTextInput;
    default:
        return false;
    }
}

void ConsoleLayer::FitToScreen()
{
    ImGuiIO& io = ImGui::GetIO();
    const float scale = std::min(io.DisplaySize.x / ReferenceWidth, io.DisplaySize.y / ReferenceHeight);
    io.FontGlobalScale = scale * TextHeightOnReference / GlyphHeight;
    ImGui::GetStyle() = ImGuiStyle();
    ImGui::GetStyle().ScaleAllSizes(std::max(scale * StyleScaleOnReference, 1.0f));
}

void ConsoleLayer::Draw()
{
    ImGui_ImplOpenGL3_NewFrame();
    ImGui_ImplSDL2_NewFrame();
    FitToScreen();
    ImGui::NewFrame();
    Guarded("console", _panels);
    ImGui::ErrorCheckEndFrameRecover(nullptr); // closes what a panel that threw has left open
    ImGui::Render();
    ImGui_ImplOpenGL3_RenderDrawData(ImGui::GetDrawData());
    ForgetUnknownNames();
}

} // namespace Platform
