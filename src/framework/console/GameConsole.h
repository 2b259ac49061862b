#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Vornet {

struct GameConsoleCloseWindowEvent { };

/// The developer's window, opened by a tap on the top left corner: one tab for each category, filled by the panels
/// that systems register. Without `GameConsoleConfig::IsDebug` there is none, and every call here does nothing.
class GameConsole {
public:
    using PanelId = int;

    static void Init(); // a second call does nothing

    /// The panel draws with Dear ImGui; headless it is never called. Lower priorities come first in their tab, and the
    /// tab blinks while `isShowNotice` says so.
    static PanelId AddDebug(std::string_view category, std::function<void()> onGui, int priority = 0,
        std::function<bool()> isShowNotice = {});
    static void RemoveDebug(PanelId panel);

    /// What the system panel's button for the ad mediation's debugger does.
    static void SetMediationDebugger(std::function<void()> show);

    static void OpenWindow();
    static void CloseWindow();
    static bool IsOpenWindow();

    /// Whether the frame rate stays in its corner while the window is closed.
    static bool IsShowFps();
    static void SetShowFps(bool isShown);
};

/// Log lines that are written only while debugging is on.
class MLog {
public:
    static void Log(std::string message, std::string contextObject = {});
};

} // namespace Vornet
