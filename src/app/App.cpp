#include "app/AppManagers.h"

#include "app/SaveMessages.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/sdk/SdkAppManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/performance/PerformanceManager.h"
#include "framework/utility/GameUtility.h"
#include "gacha/GachaConfig.h"
#include "gacha/GachaSystemState.h"
#include "platform/core/CountUp.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "records/RecordManager.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

namespace {

// Not a `Ref`: while the game is taken down, pages still reach the managers from their last hooks.
App* theApp = nullptr;

} // namespace

App::App() : _managers(std::make_unique<Managers>())
{
}

App::~App()
{
    if (theApp == this)
        theApp = nullptr;
}

App& App::Instance()
{
    if (!theApp)
        throw std::logic_error("App is asked for before the main scene is loaded");
    return *theApp;
}

bool App::Exists()
{
    return theApp != nullptr;
}

bool App::IsApplicationQuit()
{
    return GameUtility::IsApplicationQuit();
}

int App::TotalGachaCount() const
{
    int total = std::max(GachaManager().GlobalGachaTimes(), 0);
    CountUp(total, std::max(GachaManagerV2().GlobalGachaTimes(), 0));
    return total;
}

void App::Created()
{
    theApp = this;
    PerformanceManager::SetCurrentCamera(MainCamera.Get());
    RecordManager::Connect({
        .SetSaveInfo = [](const std::string& text) { SdkAppManager::SetSaveInfo(SdkAppManager::CloudSaveKey, text); },
        .UploadSaveInfo = &SdkAppManager::UploadSaveInfo,
        .GlobalRating = [this] { return AccountManager().GlobalRating(); },
        .ShowNotice = &SaveMessages::ShowNotice,
    });
    AddRecorderHandlers();
}

// Records are loaded and saved in this order.
void App::AddRecorderHandlers()
{
    const std::initializer_list<IRecorderHandler*> handlers{
        &AccountManager(),
        &SimManager(),
        &GameAdditionalFeatureManager(),
        &FlightScheduleManager(),
        &AircraftManager(),
        &OrderManager(),
        &BattlePassManager(),
        &GoodsItemManager(),
        &ChapterTaskManager(),
        &DoubleIncomeManager(),
        &GachaManager(),
        &GachaManagerV2(),
        &TutorialManager(),
        &AnalyticsRecordManager(),
        &GrowthFundManager(),
        &SevenDaySignInManager(),
        &OnlineDurationManager(),
        &RankManager(),
        &TurntableManager(),
        &AirRouteManager(),
        &GameLevelManager(),
        &LostFoundManager(),
        &NoviceThreeDaySignInManager(),
    };
    for (IRecorderHandler* handler : handlers)
        RecordManager::AddRecorderHandler(*handler);
}

void App::Update()
{
    if (_initCompleted)
        Guarded("App", [this] { TickManagers(FrameTime().Scaled); });
    _isFirstFrameAppBack = false;
}

void App::TickManagers(float frameTime)
{
    SimManager().Update();
    GameAdditionalFeatureManager().Update();
    UIManager().Tick();
    AccountManager().Update();
    ActorShadowsManager->Tick();
    FlightScheduleManager().Tick();
    OrderManager().Update();
    if (GachaConfig::Instance().IsOpenV2System)
        GachaManagerV2().Update();
    else
        GachaManager().Update();
    AdEventManager().Update(frameTime);
    GameMessageManager::Tick();
    BattlePassManager().Tick(frameTime);
    ChapterTaskManager().Tick();
    DoubleIncomeManager().Tick();
    AudioInSceneManager().Update();
    GoodsItemManager().Update();
    OnlineDurationManager().Tick(frameTime);
    TurntableManager().Update();
    RankManager().Tick();
    EmployeeManager().Update();
    TutorialManager().Update();
    LostFoundManager().Tick();
    SimInteractablePropManager().Tick();
}

void App::LateUpdate()
{
    MessageSystem::PushAllMergeMessage();
    if (GachaSystemState::IsInCinematic()) // no pop-up takes the screen from a draw
        return;
    TriggeredEventManager().Update();
    FullScreenPopupManager().Tick();
}

void App::FixedStep(float seconds)
{
    RecordManager::Tick(seconds);
}

void App::Paused(bool paused)
{
    if (_initCompleted && paused) {
        AnalyticsManager::OnGameExit();
        SimManager().StampLastUpdate();
        RecordManager::SavePending();
    } else if (_initCompleted) {
        _isFirstFrameAppBack = true;
        SimManager().UpdateOfflineEarningsTimeData();
        SimManager().TryTriggerCurrentSimLevelOfflineEarning();
        FullScreenPopupManager().OnTrigger_SwitchGameToForeground();
    }
    if (paused)
        RecordManager::FinishWriting();
}

void App::Quitting()
{
    RecordManager::FinishWriting();
}

void App::Destroyed()
{
    RecordManager::BlockSaving(); // its handlers go with this object
}

} // namespace AppLogic
