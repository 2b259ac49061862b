/*
 * Carries the app from the launch scene to the running map in one coroutine. Each step it reaches
 * is sent as an event, and the handler here turns that into movement of the bar once the page
 * exists. Launch brings up the services, the main scene and the tables, then the launch page, the
 * core assets and the app. It waits for the bar to fill, and changes to SimState behind a curtain
 * of clouds.
 */
#include "app/launch/AppLaunchState.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/launch/AppLaunchConfig.h"
#include "app/launch/AppLaunchPage.h"
#include "app/launch/AppLaunchStepStatistic.h"
#include "app/launch/CloudLoadPage.h"
#include "app/sdk/AppConfig.h"
#include "app/sdk/SdkAnalyticsManager.h"
#include "app/sdk/SdkAppManager.h"
#include "config/TableManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/config/ShaderVariantCollectionToolInfo.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/core/Log.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Running.h"
#include "platform/ui/pictures/Picture.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

void Reach(AppLaunchStepType step)
{
    AppLaunchStepStatistic::SetCurrentStep(step);
}

void InitServices()
{
    Host::Current().Device().Version = AppConfig::Instance().version;
    SdkAppManager::Init();
    SdkAnalyticsManager::Init();
    AnalyticsManager::Init();
    GameAssetHelper::Init();
    LocalizationHelper::Init();
}

Task<> LoadMainSceneAndTables()
{
    // With the default GameMainName this gives "GameMainScene_GameMain".
    const std::string scene = "GameMainScene_" + AppLaunchConfig::Instance().GameMainName;
    // Started but not yet awaited, so that the tables are read while the scene loads. The wait at
    // the end makes sure that both are there when this returns.
    const Running<> sceneLoad = Start(GameAssetHelper::LoadScenePackage("GameMainScene", LoadMode::Replace, scene));
    co_await NextFrame();
    TableManager::Tables();
    co_await sceneLoad;
}

/// A launch that can't go on ends the process and says why, instead of leaving the player before the bar.
Task<> OrFail(Task<> launch)
{
    try {
        co_await launch;
    } catch (const std::exception& error) {
        Host::Current().Fail(error.what());
    }
}

Task<> InitStateMachineNextFrame()
{
    co_await NextFrame();
    AppStateMachine::Init();
}

} // namespace

void AppStateMachineStarter::Started()
{
    Start(OrFail(InitStateMachineNextFrame()));
}

void AppLaunchState::OnActive(Activation&)
{
    Scenes& scenes = Host::Current().Scenes();
    _appLaunchRoot = scenes.Named("AppLaunchRoot");
    // The main scene is loaded with LoadMode::Replace, and ShowLaunchPage still needs the splash
    // below this root afterwards.
    scenes.KeepAlive(*_appLaunchRoot);

    _stepChanged = MessageSystem::Subscribe<AppLoadingAnalysisEvent>([this] { UpdateProgress(); });
    AppLaunchStepStatistic::Start();
    PerformanceManager::Init();
    Start(OrFail(Launch()));
}

void AppLaunchState::OnDeactivate(AppState&)
{
    // Dropped before End, which sends one more step event.
    _stepChanged.Reset();
    AppLaunchStepStatistic::End();
    _appLaunchRoot->Destroy();
}

Task<> AppLaunchState::Launch()
{
    InitServices();
    Reach(AppLaunchStepType::StartLoadGameMainScene);
    co_await LoadMainSceneAndTables();

    Reach(AppLaunchStepType::StartLoadAppLaunchAsset);
    co_await GameAssetHelper::LoadPackage("AppLaunch");
    ShowLaunchPage();
    co_await NextFrame();

    for (const std::string& path : ShaderVariantCollectionToolInfo::Instance().ShaderPathList) {
        Log::Info("开始预热Shader: " + path);
        Graphics::Current().WarmUpShader(path);
    }

    Reach(AppLaunchStepType::LoadGameCoreAssetPackage);
    co_await GameAssetHelper::LoadPackage("GameCoreAsset");
    App& app = App::Instance();
    co_await app.Init();

    Reach(AppLaunchStepType::StartCloseAppLaunchUi);
    // The step above only sets the target to 1. The bar still needs 0.6 seconds to get there, and
    // the clouds wait for it.
    co_await Until([this] { return _refAppLaunchPage->IsLerpProgressComplete(); });
    auto& clouds = app.UIManager().OpenPage(UIPageId::CloudLoadPage).As<CloudLoadPage>();
    co_await clouds.WaitUntilCloudIn();

    // No frame may end between these two: the pop-ups that were just queued belong to the map's state.
    co_await app.StartCloseAppLaunchUi();
    // From here on the coroutine uses only its locals, since OnDeactivate destroys the launch
    // root.
    StateMachine().GoTo(AppStateId::SimState, /*pushToStack=*/false);
    co_await NextFrame();

    // Not awaited: the clouds part while it runs.
    Start(app.EndCloseAppLaunchUi());
    co_await clouds.WaitUntilCloudOut();
}

void AppLaunchState::ShowLaunchPage()
{
    // The order matters: the page must exist to take over the background, and the splash may go
    // only when its picture has been copied.
    _refAppLaunchPage = App::Instance().InitAppLaunchUi();
    SceneObject& splash = *_appLaunchRoot->FirstBelowNamed("启动UI");
    _refAppLaunchPage->SyncBgImage(*splash.FirstBelowNamed("启动UI背景")->Get<Picture>());
    splash.Destroy();
}

void AppLaunchState::UpdateProgress()
{
    // Steps that come before the page find none and are passed over. Nothing is lost, as the
    // progress is still 0 then.
    if (AppLaunchPage* page = _refAppLaunchPage.Get())
        page->OnProgressChanged(AppLaunchStepStatistic::CurrentProgress());
}

} // namespace AppLogic
