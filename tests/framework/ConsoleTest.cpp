/*
 * Checks the console's corner tap, the order of panels in its tabs and the limits of its log. The
 * first test runs a whole host for either setting of IsDebug, while the others use ConsoleTabs and
 * ConsoleLog directly.
 */
#include "framework/FrameworkHost.h"
#include "framework/console/ConsoleLog.h"
#include "framework/console/ConsoleTabs.h"
#include "framework/messages/MessageSystem.h"
#include "platform/graphics/Gestures.h"
#include "platform/ui/UiSystem.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

// Presses and releases in separate frames, so that the host sees a complete tap.
static void TapCorner(TestHost& host)
{
    for (const PointerAction action : {PointerAction::Down, PointerAction::Up}) {
        host->Input().Send({action, {60, 2340 - 110}});
        host.Step();
    }
}

TEST(Console, TheCornerOpensItOnlyWhenTheConfigurationSaysSo)
{
    for (const bool isDebug : {false, true}) {
        FrameworkHost host;
        // Has to come before Init, so that the setting is there when the console starts.
        host.Configure("GameConsoleConfig", isDebug ? R"({"IsDebug": true})" : R"({"IsDebug": false})");
        bool hasClosed = false;
        const Subscription watch = MessageSystem::Subscribe<GameConsoleCloseWindowEvent>([&] { hasClosed = true; });
        GameConsole::Init();

        TapCorner(host);
        EXPECT_EQ(GameConsole::IsOpenWindow(), isDebug);
        EXPECT_EQ(UiSystem::Get().IsOverUi({500, 500}), isDebug);
        EXPECT_EQ(Gestures::Current().IsSwitchedOn(), !isDebug);

        TapCorner(host);
        // Without IsDebug the second tap has nothing to close, so no event may arrive either.
        EXPECT_EQ(hasClosed, isDebug);
        EXPECT_FALSE(UiSystem::Get().IsOverUi({500, 500}));
    }
}

TEST(Console, PanelsStandByPriorityInTabsThatStay)
{
    ConsoleTabs tabs;
    const auto late = tabs.Add("Map", {.Priority = 9});
    const auto only = tabs.Add("Shop", {});
    const auto first = tabs.Add("Map", {});
    const auto second = tabs.Add("Map", {});
    tabs.Remove(only);

    std::vector<GameConsole::PanelId> order;
    for (const GameConsoleState& panel : tabs.Categories().at(0).States)
        order.push_back(panel.Id);
    // Lower priorities come first and equal ones keep the order of adding, so the panel with 9
    // goes last although it was added first.
    EXPECT_EQ(order, (std::vector{first, second, late}));
    // Removing its one panel leaves the Shop tab in place, still second.
    EXPECT_TRUE(tabs.Categories().at(1).States.empty());
}

TEST(Console, TheLogKeepsTheLatestOfEachKind)
{
    // The limit of two holds for each kind separately: the third warning pushes out "1", while the
    // older "i" stays.
    ConsoleLog log(2);
    Log::Info("i");
    for (const char* message : {"1", "2", "3"})
        Log::Warning(message);
    EXPECT_FALSE(log.HasErrors());
    Log::Write({LogKind::Assert, "f"});

    std::string kept;
    for (const LogData& entry : log.Entries())
        kept += entry.Message;
    EXPECT_EQ(kept, "i23f");
    EXPECT_EQ(log.Count(LogLevel::Warning), 2);
    // The assert is counted under Fatal.
    EXPECT_EQ(log.Count(LogLevel::Fatal), 1);
    EXPECT_TRUE(log.HasErrors());
}
