#include "app/App.h"

#include "framework/console/GameConsole.h"
#include "platform/core/RunState.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/pages/UIManager.h"

#include <imgui.h>

namespace AppLogic {

namespace {

void DrawZoomRangeSwitch()
{
    constexpr Vec2 AnySize{0.1f, 200};
    struct OwnRange {
        Vec2 SizeMinMax{0};
    };

    SimMainCamera* camera = App::Instance().SimManager().MainCamera.Get();
    bool isUnlocked = camera && camera->sizeMinMax == AnySize;
    if (!camera || !ImGui::Checkbox("解锁模拟经营摄像机缩放范围", &isUnlocked))
        return;

    Vec2& ownRange = RunState<OwnRange>().SizeMinMax;
    if (isUnlocked)
        ownRange = camera->sizeMinMax;
    camera->sizeMinMax = isUnlocked ? AnySize : ownRange;
}

} // namespace

void App::AddDebugPanel()
{
    GameConsole::AddDebug("通用调试", [] {
        DrawZoomRangeSwitch();
        if (ImGui::Button("开启/关闭所有2D UI显示"))
            Instance().UIManager().ShowHideRoot();
        if (ImGui::Button("开启/关闭帧率显示(关闭此页面后生效)"))
            GameConsole::SetShowFps(!GameConsole::IsShowFps());
    });
}

} // namespace AppLogic
