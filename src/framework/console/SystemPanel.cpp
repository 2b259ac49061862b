/*
 * Draws a console tab in ImGui's immediate mode: each `Draw` reads device, graphics and language
 * state afresh and lays out the unfolded sections again. A button reports its press from the call
 * that draws it, so the change is made right there, and the helpers store nothing between frames.
 * They need an ImGui frame under way.
 */
#include "framework/console/SystemPanel.h"

#include "framework/localization/LocalizationConfig.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"

#include <imgui.h>

namespace Vornet {

using namespace Platform;

namespace {

// True while the section is unfolded, as it is at first. ImGui tells headers apart by label, so
// titles in one window must differ.
bool Group(const char* title)
{
    ImGui::Spacing();
    return ImGui::CollapsingHeader(title, ImGuiTreeNodeFlags_DefaultOpen);
}

void Line(const std::string& text)
{
    // Passed as an argument, so that a `%` in a device name isn't read as a format.
    ImGui::TextWrapped("%s", text.c_str());
}

void DrawScreen(Graphics& graphics, const Device& device)
{
    ImGui::Text("DPI：%.0f", device.Dpi);
    if (const Camera* camera = Camera::Main()) { // nothing is drawn smaller than it is shown
        ImGui::Text("渲染分辨率：%dx%d", camera->PixelWidth(), camera->PixelHeight());
        ImGui::Text("渲染分辨率(scaled)：%dx%d", camera->PixelWidth(), camera->PixelHeight());
    }
    ImGui::Text("分辨率：%dx%d", device.ScreenWidth, device.ScreenHeight);
    if (ImGui::Button("全屏"))
        graphics.SetFullScreen(!graphics.IsFullScreen());
}

void DrawQuality(Graphics& graphics)
{
    const int level = graphics.QualityLevel();
    // With three names `best` is 2: raising at 2 asks for min(3, 2) = 2, lowering at 0 for max(-1,
    // 0) = 0.
    const int best = static_cast<int>(Graphics::QualityNames.size()) - 1;
    const char* mark = level == best ? " [最高]" : "";
    // Level 0 is tested first, so a sole level is marked as the lowest, not the highest.
    Line("图形质量：" + std::string(Graphics::QualityNames[level]) + (level == 0 ? " [最低]" : mark));
    if (ImGui::Button("降低一级图形质量"))
        graphics.SetQualityLevel(std::max(level - 1, 0));
    if (ImGui::Button("提升一级图形质量"))
        graphics.SetQualityLevel(std::min(level + 1, best));

    const bool isOnDemand = PerformanceManager::IsDemandRenderingEnable();
    if (ImGui::Button(isOnDemand ? "关闭待机降渲染频率" : "开启待机降渲染频率"))
        PerformanceManager::SetDemandRenderingEnable(!isOnDemand);
}

void DrawLanguages()
{
    ImGui::Columns(2, nullptr, /*border=*/false);
    for (const std::string& language : LocalizationConfig::Instance().EnableLanguages) {
        // The current language is asked for on each pass, since a click changes it at once.
        if (ImGui::RadioButton(language.c_str(), language == LocalizationHelper::CurrentLanguageCode()))
            LocalizationHelper::SetCurrentLanguage(language);
        ImGui::NextColumn();
    }
    // Back to one column, or the sections that follow would be laid out in two.
    ImGui::Columns(1);
}

void DrawMachine(const Device& device)
{
    Line("操作系统：" + device.SystemText);
    Line("语言：" + ToString(device.Language));
    ImGui::Text("系统内存：%dMB", device.MemoryMegabytes);
    Line("处理器：" + device.ProcessorName);
    ImGui::Text("处理器数量：%d", device.ProcessorCount);
    Line("显卡：" + device.GraphicsName);
    Line("显卡类型：OpenGL ES");
    Line("API版本：" + device.GraphicsVersion);
    ImGui::Text("显存：%dMB", device.GraphicsMemoryMegabytes);
    Line("显卡标识：" + device.GraphicsId);
    Line("显卡供应商：" + device.GraphicsVendor);
    Line("显卡供应商标识码：" + device.GraphicsVendorId);
    Line("设备模式：" + device.Model);
    Line("设备名称：" + device.HostName);
    Line("设备类型：" + device.Type);
    Line("设备标识：" + device.Id);
}

void DrawMemory()
{
    const auto [reserved, allocated] = Device::HeapOfThisProcess();
    ImGui::Text("总内存：%zuMB", reserved >> 20);
    ImGui::Text("已分配内存：%zuMB", allocated >> 20);
    // Subtracts before rounding down to whole megabytes, so the three lines needn't add up: 10.2
    // reserved and 6.9 allocated show as 10, 6 and 3.
    ImGui::Text("未使用内存：%zuMB", (reserved - allocated) >> 20);
}

} // namespace

void SystemPanel::Draw()
{
    Graphics& graphics = Graphics::Current();
    const Device& device = Host::Current().Device();

    ImGui::Checkbox("显示FPS", &IsShowFps);
    if (Group("屏幕信息"))
        DrawScreen(graphics, device);
    if (Group("软件版本")) {
        Line("项目名称：" + device.ProductName);
        Line("项目版本：" + device.Version);
        Line("引擎版本：" + device.EngineText);
        Line("公司名称：" + device.CompanyName);
    }
    if (Group("画质"))
        DrawQuality(graphics);
    if (Group("语言"))
        DrawLanguages();
    if (Group("系统环境"))
        DrawMachine(device);
    if (Group("内存状态"))
        DrawMemory();
    // The order matters: without a callback not even the header is drawn, and an empty
    // `std::function` would throw when called.
    if (ShowMediationDebugger && Group("广告聚合") && ImGui::Button("打开调试器"))
        ShowMediationDebugger();
}

} // namespace Vornet
