#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/PropertyValues.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Platform {

class ConsoleLayer;
class Display;
class MeshBatches;
class RendererList;
class SceneDrawer;
class Texture;

/// The screen and what is drawn on it. Headless it keeps every setting and draws nothing.
class Graphics {
public:
    static constexpr std::array<std::string_view, 3> QualityNames{"Low", "Medium", "High"};

    Graphics();
    ~Graphics();

    static Graphics& Current();

    PixelSize ScreenSize() const;
    bool IsFullScreen() const;
    void SetFullScreen(bool isFullScreen);
    void SetWindowIcon(const Texture& picture); // of content/textures/

    /// Medium adds smooth edges, High soft shadows.
    int QualityLevel() const { return _qualityLevel; }
    void SetQualityLevel(int level);

    /// The frames a second that a window aims at.
    int TargetFrameRate() const { return _targetFrameRate; }
    void SetTargetFrameRate(int rate) { _targetFrameRate = std::max(rate, 1); }

    /// A window draws every n-th frame; logic runs in each.
    int DrawInterval() const { return _drawInterval; }
    void SetDrawInterval(int frames) { _drawInterval = std::max(frames, 1); }

    /// Frames really drawn in a second, lately. Without a window, what the settings ask for.
    float DrawingRate() const;
    int DrawCalls() const { return _drawCalls; } // of the last drawn frame, without the console's

    /// Values for all shaders, such as "_NightColor".
    PropertyValues& Globals() { return _globals; }
    MeshBatches& Batches() { return *_batches; }
    RendererList& Renderers() { return *_renderers; }

    /// Says that something which casts a shadow has come or gone there. Renderers are watched without this.
    void SceneryChanged(const Bounds& world, bool darkensCorners = true);

    /// `panels` is called for every drawn frame, between Dear ImGui's `NewFrame` and `Render`; never headless.
    /// ImGui counts in pixels, and its font and style are scaled as from a screen of 1080 by 1920.
    void SetConsole(std::function<void()> panels);

    /// Compiles a shader of the map ahead of its first use: its name, then its keywords, with spaces between them.
    /// An unknown one is skipped.
    void WarmUpShader(const std::string& path);

    /// Draws the scene, the canvases and the console as they are now. Offscreen, frames are drawn only on demand.
    void DrawFrame();

    /// Draws a frame and writes it as PNG. False: headless, or the file can't be written.
    bool SavePicture(const std::string& file);

    /// Draws a frame and gives its pixels as RGB bytes, top row first. Headless there are none.
    std::vector<uint8_t> TakePicture();

    // For the host and its frame loop
    void OpenDisplay(bool isWindow); // throws with the reason
    Display* OpenedDisplay() const { return _display.get(); }
    ConsoleLayer* Console() const { return _console.get(); }
    void ReadDisplaySize();
    void UpdateViews(); // before layout: the main camera takes its view
    void PresentIfDue();

private:
    int _qualityLevel = 2;
    int _targetFrameRate = 60;
    int _drawInterval = 1;
    int _framesSinceDrawn = 0;
    int _drawCalls = 0;
    double _lastPresented = 0;
    float _secondsPerDrawing = 1.0f / 60;
    PropertyValues _globals;
    std::unique_ptr<Display> _display;
    std::unique_ptr<MeshBatches> _batches;
    std::unique_ptr<RendererList> _renderers;
    std::unique_ptr<SceneDrawer> _sceneDrawer;
    std::unique_ptr<ConsoleLayer> _console;
};

} // namespace Platform
