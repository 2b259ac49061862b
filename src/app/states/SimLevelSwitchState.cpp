#include "app/states/SimLevelSwitchState.h"

#include "app/App.h"
#include "app/launch/CloudLoadPage.h"
#include "app/states/StateParams.h"
#include "framework/console/GameConsole.h"
#include "platform/core/Log.h"
#include "platform/tasks/Running.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/pages/UIManager.h"

#include <imgui.h>

#include <algorithm>

namespace AppLogic {

namespace {

Task<> SwitchTo(int levelId)
{
    const App& app = App::Instance();
    auto& clouds = app.UIManager().OpenPage(UIPageId::CloudLoadPage).As<CloudLoadPage>();
    co_await clouds.WaitUntilCloudIn();
    try {
        co_await app.SimManager().EntryLevel(levelId);
    } catch (const std::exception& error) {
        if (!app.SimManager().IsLevelValid())
            throw;
        Log::Error(error.what()); // refused before the old map was touched: the player goes back to it
    }

    App::PlayMapMusic();
    Start(clouds.WaitUntilCloudOut());
    Start(app.SimManager().MainCamera->PlayCameraZoomIn(
        /*fromSize=*/82, /*toSize=*/28, /*duration=*/1.5f, /*startDelay=*/0));
    AppStateMachine::Instance().GoTo(AppStateId::SimState, /*pushToStack=*/false);
}

bool IsConfigured(int levelId)
{
    const auto& maps = SimConfig::Instance().SimLevelConfigs;
    return std::ranges::find(maps, levelId, &SimLevelConfig::Id) != maps.end();
}

} // namespace

SimLevelSwitchState::StateParam& SimLevelSwitchState::StateParam::New(int targetLevelId)
{
    return TemporaryParam(&StateParam::TargetLevelId, targetLevelId);
}

void SimLevelSwitchState::OnStateMachineEndBuild()
{
    GameConsole::AddDebug("模拟经营", [this] { DrawDebugPanel(); });
}

void SimLevelSwitchState::OnActive(Activation& activation)
{
    _targetLevelId = activation.Param<StateParam>().TargetLevelId;
    StateMachine().ClearStateStack(AppStateId::Sim_MainPageState); // what waits there belongs to the old map
    Start(SwitchTo(_targetLevelId));
}

StateParamBase* SimLevelSwitchState::OnPushToStack()
{
    return &PersistentParam(&StateParam::TargetLevelId, _targetLevelId);
}

void SimLevelSwitchState::DrawDebugPanel()
{
    if (!StateMachine().IsActive(AppStateId::SimState))
        return;

    ImGui::TextUnformatted("关卡ID:");
    ImGui::SameLine();
    ImGui::InputInt("##map", &_debugTargetLevelId);
    if (ImGui::Button("切换关卡") && IsConfigured(_debugTargetLevelId))
        GoToSelf(/*pushToStack=*/false, StateParam::New(_debugTargetLevelId));
}

} // namespace AppLogic
