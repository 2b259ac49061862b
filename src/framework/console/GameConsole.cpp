/*
 * Runs the developer console: its creation, the corner tap that toggles it, the frame rate box and
 * the window of tabs. Calls that need the console go through TheConsole, which runs Init first and
 * yields null when debugging is off. Init builds the backdrop, the log and the two built-in tabs,
 * then hooks WatchCorner into the frame loop and Draw into the graphics. These share one Console
 * in the run state, where ShowWindow keeps the open flag, the backdrop and the gestures in step.
 */
#include "framework/console/GameConsole.h"

#include "framework/console/ConsoleColours.h"
#include "framework/console/ConsoleLog.h"
#include "framework/console/ConsoleTabs.h"
#include "framework/console/GameConsoleConfig.h"
#include "framework/console/SystemPanel.h"
#include "framework/messages/MessageSystem.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/graphics/Gestures.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Device.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/pictures/Picture.h"

namespace Vornet {

using namespace Platform;

namespace {

// Exists in the run state even without debugging; IsCreated tells whether Init has filled it.
struct Console {
    bool IsCreated = false;
    bool IsOpenWindow = false;
    Link<SceneObject> WindowBackground;
    ConsoleTabs Tabs;
    SystemPanel System;
    std::optional<ConsoleLog> Log;
};

/// None without debugging. Whoever comes first makes it, so its own tabs always lead.
Console* TheConsole()
{
    GameConsole::Init();
    Console& console = RunState<Console>();
    return console.IsCreated ? &console : nullptr;
}

Vec2 ScreenPixels()
{
    const Device& device = Host::Current().Device();
    return Vec2(device.ScreenWidth, device.ScreenHeight);
}

/// Pixels to a unit of the screen that the layout is made for.
float LayoutScale()
{
    // The smaller ratio keeps the layout within both sides. A layout for 1000 by 2000 on a screen
    // of 1500 by 2400 has the ratios 1.5 and 1.2, so the scale is 1.2.
    const Vec2 ratio = ScreenPixels() / GameConsoleConfig::Instance().NativeResolution;
    return std::min(ratio.x, ratio.y);
}

/// In pixels from the top left corner.
Rect FpsBox()
{
    return {Vec2(0, 87) * LayoutScale(), Vec2(120, 137) * LayoutScale()};
}

/// Dims the game and catches the touches meant for it.
SceneObject& MakeBackdrop()
{
    Scenes& scenes = Host::Current().Scenes();
    SceneObject& backdrop = scenes.Make("GM面板背景");
    scenes.KeepAlive(backdrop);
    backdrop.SetLayer(Layers::UI);
    backdrop.SetActive(false);
    backdrop.Add<UiRect>();

    Canvas& canvas = backdrop.Add<Canvas>();
    canvas.Kind = CanvasKind::Overlay;
    canvas.Order = 10000;

    Picture& shade = backdrop.Add<Picture>();
    shade.SetColour({0, 0, 0, 0.3f});
    shade.TakesTouches = true;
    return backdrop;
}

/// The corner answers also while the box is hidden.
void WatchCorner()
{
    for (const PointerEvent& event : Host::Current().Input().PointerEvents()) {
        // Pointer heights count from the bottom and the box from the top: on a screen 2000 high, a
        // y of 1900 becomes 100.
        const Vec2 fromTop(event.Position.x, ScreenPixels().y - event.Position.y);
        if (event.Action != PointerAction::Down || !FpsBox().Contains(fromTop))
            continue;
        if (GameConsole::IsOpenWindow())
            GameConsole::CloseWindow();
        else
            GameConsole::OpenWindow();
    }
}

void DrawFps()
{
    const int fps = static_cast<int>(PerformanceManager::SmoothedFPS());
    const ImVec4& colour = fps < 20 ? ConsoleColours::Red : (fps < 40 ? ConsoleColours::Yellow : ConsoleColours::Green);
    // The number is capped at the drawing rate, so a smoothed 63 at a rate of 60 shows as 60. The
    // colour follows the uncapped value: 19 is red, 20 yellow and 40 green.
    const std::string text = std::to_string(std::min(fps, static_cast<int>(Graphics::Current().DrawingRate())));

    const Rect box = FpsBox();
    const float fontSize = 42 * LayoutScale();
    const ImVec2 textSize = ImGui::GetFont()->CalcTextSizeA(fontSize, FLT_MAX, 0, text.c_str());
    const Vec2 corner = box.Centre() - Vec2(textSize.x, textSize.y) / 2.0f;
    // The foreground list needs no window of its own and lies above the console's window.
    ImDrawList& layer = *ImGui::GetForegroundDrawList();
    layer.AddRectFilled({box.Min.x, box.Min.y}, {box.Max.x, box.Max.y}, IM_COL32(0, 0, 0, 128));
    layer.AddText(ImGui::GetFont(), fontSize, {corner.x, corner.y}, ImGui::GetColorU32(colour), text.c_str());
}

void DrawWindow(ConsoleTabs& tabs)
{
    const float scale = 2 * LayoutScale();
    // Comes to 0.8 of the layout's width and 0.9 of its height. For a layout of 1000 by 2000 at a
    // layout scale of 1.2, that is 960 by 2160 pixels.
    const Vec2 size = Vec2(0.4f, 0.45f) * GameConsoleConfig::Instance().NativeResolution * scale;
    // Set only once, so the window stays where it is dragged, while the size follows the screen in
    // every frame.
    ImGui::SetNextWindowPos({60 * scale, 10 * scale}, ImGuiCond_Once);
    ImGui::SetNextWindowSize({size.x, size.y});
    if (ImGui::Begin("GM面板", nullptr, ImGuiWindowFlags_NoCollapse | ImGuiWindowFlags_NoResize))
        tabs.Draw();
    // Dear ImGui needs End even when Begin returns false.
    ImGui::End();
}

void Draw()
{
    Console& console = RunState<Console>();
    // An open window shows the frame rate even if it is switched off for the closed state.
    if (console.System.IsShowFps || console.IsOpenWindow)
        DrawFps();
    if (console.IsOpenWindow)
        DrawWindow(console.Tabs);
}

/// False when there is no console.
bool ShowWindow(bool isOpen)
{
    Console* console = TheConsole();
    if (!console)
        return false;
    console->IsOpenWindow = isOpen;
    console->WindowBackground->SetActive(isOpen);
    // The game's gestures rest while the window is open.
    Gestures::Current().SwitchOn(!isOpen);
    return true;
}

} // namespace

void GameConsole::Init()
{
    const GameConsoleConfig& config = GameConsoleConfig::Instance();
    Console& console = RunState<Console>();
    // The flag is set before the rest is built, because AddDebug below comes back here through
    // TheConsole and must find the work taken. Without debugging the flag stays false.
    if (!config.IsDebug || std::exchange(console.IsCreated, true))
        return;

    console.WindowBackground = MakeBackdrop();
    console.System.IsShowFps = config.IsShowFps;
    // The log is made in place and its panel keeps a reference to it, so it must not be replaced
    // while that panel is registered.
    ConsoleLog& log = console.Log.emplace(config.MaxLogCount);
    AddDebug("系统", [&console] { console.System.Draw(); });
    AddDebug("日志", [&log] { log.Draw(); }, 0, [&log] { return log.HasErrors(); });

    Host::Current().FrameLoop().InsertAfter(Phase::Arrivals, "GameConsole", &WatchCorner);
    Graphics::Current().SetConsole(&Draw);
}

GameConsole::PanelId GameConsole::AddDebug(
    std::string_view category, std::function<void()> onGui, int priority, std::function<bool()> isShowNotice)
{
    Console* console = TheConsole();
    // Without a console the callbacks are dropped and the id is 0, which RemoveDebug accepts
    // because no panel has it.
    return console ? console->Tabs.Add(category, {priority, std::move(onGui), std::move(isShowNotice)}) : 0;
}

void GameConsole::RemoveDebug(PanelId panel)
{
    RunState<Console>().Tabs.Remove(panel);
}

void GameConsole::SetMediationDebugger(std::function<void()> show)
{
    // Needs no Init first: the callback is stored directly, and Init later leaves it in place.
    RunState<Console>().System.ShowMediationDebugger = std::move(show);
}

void GameConsole::OpenWindow()
{
    ShowWindow(true);
}

void GameConsole::CloseWindow()
{
    // The event is sent whenever a console exists, even if the window was closed already.
    if (ShowWindow(false))
        MessageSystem::Send(GameConsoleCloseWindowEvent{});
}

bool GameConsole::IsOpenWindow()
{
    return RunState<Console>().IsOpenWindow;
}

bool GameConsole::IsShowFps()
{
    const Console* console = TheConsole();
    return console && console->System.IsShowFps;
}

void GameConsole::SetShowFps(bool isShown)
{
    if (Console* console = TheConsole())
        console->System.IsShowFps = isShown;
}

void MLog::Log(std::string message, std::string contextObject)
{
    // The caller has built the text by now, so debugging being off saves the writing but not that
    // cost.
    if (GameConsoleConfig::Instance().IsDebug)
        Platform::Log::Write({.Message = std::move(message), .Object = std::move(contextObject)});
}

} // namespace Vornet
