/*
 * Owns the display, the settings and the drawing of each frame. OpenDisplay creates what needs an
 * OpenGL context; until then the drawing calls return early while the settings still work. In a
 * frame, UpdateViews settles the main camera first, then PresentIfDue decides whether DrawFrame
 * runs and shows the result. Pictures go through DrawFrame too, so they show the same content as
 * the window.
 */
#include "platform/graphics/Graphics.h"

#include "platform/content/Assets.h"
#include "platform/core/RunState.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/RendererList.h"
#include "platform/graphics/display/ConsoleLayer.h"
#include "platform/graphics/display/Display.h"
#include "platform/graphics/drawing/SceneDrawer.h"
#include "platform/host/Clock.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"
#include "platform/ui/UiSystem.h"

#include <fmt/format.h>
#include <stb_image_write.h>

#include <algorithm>
#include <iterator>
#include <malloc.h>
#include <sstream>
#include <utility>

namespace Platform {
namespace {

constexpr std::string_view ConsoleFont = "typefaces/MicroHei";
constexpr float LongestCountedDrawing = 1; // seconds; anything longer was a pause

void SetDaylight(PropertyValues& globals)
{
    const auto light = [](int red, int green, int blue) { return Vec4(red, green, blue, 255) / 255.0f; };
    // The w of 0 marks a direction and keeps out of the length, so normalizing leaves a unit
    // vector in x, y and z.
    globals.SetVector(PropertyIdOf("_SunDirection"), glm::normalize(Vec4(0.62f, 0.70f, -0.36f, 0)));
    globals.SetVector(PropertyIdOf("_SunLight"), light(0x80, 0x75, 0x5C));
    globals.SetVector(PropertyIdOf("_SkyLight"), light(0xAA, 0xAB, 0xB8));
    globals.SetVector(PropertyIdOf("_GroundLight"), light(0xA8, 0x9C, 0x94));
    for (const char* untinted : {"_NightColor", "_BaseColor", "_Color"})
        globals.SetColour(PropertyIdOf(untinted), Colour{});
}

// Asks OpenGL, so a display has to be open.
BatchLimits LimitsOfDevice()
{
    BatchLimits limits;
    glGetIntegerv(GL_MAX_UNIFORM_BLOCK_SIZE, &limits.MaxWindowSize);
    glGetIntegerv(GL_UNIFORM_BUFFER_OFFSET_ALIGNMENT, &limits.Alignment);
    return limits;
}

/// A software renderer takes and frees megabytes in every frame. Given back to the system, they would have to be
/// fetched again page by page.
void KeepFreedMemory()
{
    // Up to 32 MiB of free memory may stay at the top of the heap.
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    // Blocks below 4 MiB come from the heap. Larger ones may get a mapping of their own, which
    // goes back to the system as soon as it is freed.
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
}

} // namespace

// Batches and renderers exist without a display too, because their accessors dereference them
// unchecked.
Graphics::Graphics() : _batches(std::make_unique<MeshBatches>()), _renderers(std::make_unique<RendererList>())
{
    SetDaylight(_globals);
}

// Defined here because the header only declares the owned classes, and unique_ptr needs them
// complete to delete them.
Graphics::~Graphics() = default;

Graphics& Graphics::Current()
{
    return RunState<Graphics>();
}

void Graphics::OpenDisplay(bool isWindow)
{
    Device& device = Host::Current().Device();
    // This comes first, as the OpenGL queries below need its context. An offscreen display takes
    // the size already set in Device; a window gets none.
    _display = std::make_unique<Display>(device.ProductName, isWindow ? std::nullopt : std::optional(ScreenSize()));
    device.GraphicsName = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    device.GraphicsVersion = reinterpret_cast<const char*>(glGetString(GL_VERSION));
    device.GraphicsVendor = reinterpret_cast<const char*>(glGetString(GL_VENDOR));
    device.Dpi = _display->Dpi();
    if (IsSoftwareRenderer())
        KeepFreedMemory();
    // From here on ScreenSize reports what the display really has.
    ReadDisplaySize();
    _batches->SetLimits(LimitsOfDevice());
    _sceneDrawer = std::make_unique<SceneDrawer>(*this);
}

void Graphics::WarmUpShader(const std::string& path)
{
    std::istringstream words(path);
    std::string name;
    words >> name;
    // Splits at white space: "Ground FOG NIGHT" gives the name "Ground" and the keywords "FOG" and
    // "NIGHT".
    const std::vector<std::string> keywords(std::istream_iterator<std::string>(words), {});
    if (const ShaderSource* shader = FindShader(name); shader && _sceneDrawer)
        _sceneDrawer->WarmUp(*shader, keywords);
}

// Needs an open display. ScreenSize reads these numbers from Device, not from the display, so they
// must be refreshed when its size changes.
void Graphics::ReadDisplaySize()
{
    Device& device = Host::Current().Device();
    device.ScreenWidth = _display->Size().x;
    device.ScreenHeight = _display->Size().y;
}

PixelSize Graphics::ScreenSize() const
{
    const Device& device = Host::Current().Device();
    return {device.ScreenWidth, device.ScreenHeight};
}

bool Graphics::IsFullScreen() const
{
    return _display && _display->IsFullScreen();
}

void Graphics::SetFullScreen(bool isFullScreen)
{
    if (_display)
        _display->SetFullScreen(isFullScreen);
}

void Graphics::SetWindowIcon(const Texture& picture)
{
    if (_display)
        _display->SetIcon(picture);
}

void Graphics::SetQualityLevel(int level)
{
    // With three names the level stays within 0 to 2: 7 becomes 2 and -1 becomes 0.
    _qualityLevel = std::clamp(level, 0, static_cast<int>(QualityNames.size()) - 1);
}

float Graphics::DrawingRate() const
{
    if (_display && _display->IsWindow())
        return 1 / _secondsPerDrawing;
    // A target of 60 with an interval of 2 gives 30.
    return static_cast<float>(_targetFrameRate) / static_cast<float>(_drawInterval);
}

void Graphics::SceneryChanged(const Bounds& world, bool darkensCorners)
{
    if (_sceneDrawer)
        _sceneDrawer->SceneryChanged(world, darkensCorners);
}

void Graphics::SetConsole(std::function<void()> panels)
{
    // The old console goes before a new one is made on the same display. An empty function just
    // removes it.
    _console.reset();
    if (_display && panels) {
        std::string font = Host::Current().Assets().ResourceBytes(ConsoleFont).value_or("");
        _console = std::make_unique<ConsoleLayer>(*_display, std::move(font), std::move(panels));
    }
}

void Graphics::UpdateViews()
{
    Camera* camera = Camera::Main();
    // The camera moves before the watchers are told, so they are given its new pose. They are told
    // even when there is no main camera, with null.
    if (camera)
        camera->FollowVirtualCamera();
    _renderers->TellWatchers(camera);
}

void Graphics::PresentIfDue()
{
    // The count goes up only for a window. With an interval of 3, two calls return here and the
    // third draws.
    if (!_display || !_display->IsWindow() || ++_framesSinceDrawn < _drawInterval)
        return;
    _framesSinceDrawn = 0;
    DrawFrame();
    _display->Present();

    const double now = Host::Current().Clock().RealSeconds();
    // The exchange stores the new time even when a pause is left out below, so the next
    // measurement starts from here.
    const auto seconds = static_cast<float>(now - std::exchange(_lastPresented, now));
    // A running mean in which each drawing weighs a tenth. After 1/60 s, one drawing of 0.1 s
    // gives 0.025 s, so DrawingRate falls from 60 to 40.
    if (seconds < LongestCountedDrawing)
        _secondsPerDrawing = glm::mix(_secondsPerDrawing, seconds, 0.1f);
}

void Graphics::DrawFrame()
{
    if (!_display)
        return;

    // Targets are drawn before the main view, so that it can show their content of this same
    // frame.
    for (const Camera* camera : Camera::Working()) {
        if (camera->Target && !camera->IsMain)
            _sceneDrawer->DrawIntoTarget(*camera);
    }
    if (const Camera* camera = Camera::Main()) {
        _sceneDrawer->Draw(*camera);
    } else {
        // Without a main camera the screen still has to be cleared, or the UI would be drawn over
        // old pixels.
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, ScreenSize().x, ScreenSize().y);
        glClearColor(Camera::Meadow.R, Camera::Meadow.G, Camera::Meadow.B, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    UiSystem::Get().Draw();
    // Taken after the UI but before the console, whose calls are not to count.
    _drawCalls = TakeDrawCallCount();
    ReleaseShaderCompiler(); // a first draw may have made a program

    // Asking makes a real device wait, so only the offscreen one is asked.
    if (!_display->IsWindow()) {
        glFinish();
        if (const GLenum error = glGetError(); error != GL_NO_ERROR)
            throw std::runtime_error(fmt::format("Drawing failed with OpenGL error {:#x}", error));
    }
    // Last, so that the console lies over everything else.
    if (_console)
        _console->Draw();
}

std::vector<uint8_t> Graphics::TakePicture()
{
    if (!_display)
        return {};
    DrawFrame();

    const PixelSize size = ScreenSize();
    std::vector<uint8_t> picture;
    // Starting with size_t keeps the whole product out of int. A screen of 1080 by 1920 takes
    // 6,220,800 bytes.
    picture.reserve(size_t{3} * size.x * size.y);
    std::vector<std::array<uint8_t, 4>> row(size.x);
    // OpenGL counts rows from the bottom, so reading downwards puts the top row first.
    for (int y = size.y - 1; y >= 0; --y) {
        // Four bytes a pixel keep each row on OpenGL's default alignment of 4 at any width; the
        // alpha is dropped afterwards.
        glReadPixels(0, y, size.x, 1, GL_RGBA, GL_UNSIGNED_BYTE, row.data());
        for (const auto& pixel : row)
            picture.insert(picture.end(), pixel.begin(), pixel.begin() + 3);
    }
    return picture;
}

bool Graphics::SavePicture(const std::string& file)
{
    const std::vector<uint8_t> picture = TakePicture();
    const PixelSize size = ScreenSize();
    // An empty picture means there is no display, and then no file is written. Rows follow each
    // other without padding, hence the stride of 3 * width.
    return !picture.empty() && stbi_write_png(file.c_str(), size.x, size.y, 3, picture.data(), 3 * size.x) != 0;
}

} // namespace Platform
