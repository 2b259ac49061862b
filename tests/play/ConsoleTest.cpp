#include "framework/console/GameConsole.h"
#include "framework/console/GameConsoleConfig.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Input.h"
#include "sim/Airport.h"

#include <gtest/gtest.h>
#include <imgui.h>
#include <imgui_internal.h>

using namespace AppLogic;

namespace {

constexpr int Width = 270, Height = 480;

void TapCorner(TestGame& game)
{
    for (const PointerAction action : {PointerAction::Down, PointerAction::Up}) {
        game->Input().Send({action, {15, Height - 28}});
        game.Step();
    }
}

/// Presses a tab, and tells how high what it then shows is; 0 when there is no such tab.
float HeightOfTab(const char* name)
{
    ImGuiWindow& console = *ImGui::FindWindowByName("GM面板");
    ImGui::GetCurrentContext()->NavNextActivateId = console.GetID(name);
    for (int frame = 0; frame < 2; ++frame) // a window learns the size of its content a frame late
        Graphics::Current().DrawFrame();

    for (const ImGuiWindow* panels : console.DC.ChildWindows) {
        if (std::string_view(panels->Name).find(name) != std::string_view::npos)
            return panels->ContentSize.y;
    }
    return 0;
}

/// Presses the last of these captions on a panel of the open tab; those before it are its foldouts.
void Press(GameConsole::PanelId panel, std::initializer_list<const char*> captions)
{
    ImGuiID id = ImGui::FindWindowByName("GM面板")->DC.ChildWindows.back()->GetID(panel);
    for (const char* caption : captions)
        id = ImHashStr(caption, 0, id);
    ImGui::GetCurrentContext()->NavId = id; // or it would be skipped while it is scrolled out of sight
    ImGui::GetCurrentContext()->NavNextActivateId = id;
    Graphics::Current().DrawFrame();
}

TEST(Console, TheShippedGameHasNone)
{
    TestGame game({.Host = {.ScreenWidth = Width, .ScreenHeight = Height}});

    TapCorner(game);

    EXPECT_FALSE(GameConsole::IsOpenWindow());
}

TEST(Console, WithDebuggingOnTheCornerOpensItAndEveryTabDraws)
{
    TestGame game({.Host = {.Kind = HostKind::Offscreen, .ScreenWidth = Width, .ScreenHeight = Height},
        .BeforeLaunch = [](Host&) { GameConsoleConfig::Instance().IsDebug = true; }});

    TapCorner(game);
    ASSERT_TRUE(GameConsole::IsOpenWindow());
    Graphics::Current().DrawFrame();

    for (const char* tab :
        {"系统", "日志", "模拟经营", "数据统计", "飞机调度", "货币", "新版评级", "广告点", "测试", "通用调试"})
        EXPECT_GT(HeightOfTab(tab), 0) << tab;
}

TEST(Console, TheMapsPanelForcesAnUpgradeAndHoldsTheTimeScale)
{
    TestGame game({.Host = {.Kind = HostKind::Offscreen, .ScreenWidth = Width, .ScreenHeight = Height},
        .BeforeLaunch = [](Host&) { GameConsoleConfig::Instance().IsDebug = true; }});
    game.SetBalance(GameCurrencyType::Cash, 0);
    GameConsole::OpenWindow();
    Graphics::Current().DrawFrame();
    game->Clock().SetTimeScale(3);
    HeightOfTab("模拟经营");
    EXPECT_EQ(game->Clock().TimeScale(), 1);

    GameConsole::PanelId panel = 0; // which one it is, the console keeps to itself
    while (!Airport::TheSim().DebugUpgradeMode && ++panel < 64)
        Press(panel, {"建筑设施可以强制升级"});
    Press(panel, {"101"});
    Press(panel, {"101", "10101"});
    Press(panel, {"101", "10101", "升级"});
    EXPECT_EQ(Airport::FacilityOf(Airport::BusStop).Level(), 2);
}

} // namespace
