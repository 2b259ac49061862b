#include "sim/SimManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/launch/AppLaunchStepStatistic.h"
#include "crowd/CrowdManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/routes/AirRouteManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Waits.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/quests/ChapterTaskManager.h"
#include "records/RecordManager.h"
#include "records/RecordTransaction.h"
#include "rendering/effects/FlipBook.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/scene/DayNightManager.h"
#include "sim/sounds/AudioInSceneManager.h"
#include "sim/zones/DevZone.h"

namespace AppLogic {

Task<> SimManager::EntryLevel(int levelId)
{
    if (levelId == _targetLevelId && _state != Sim::SimState::None)
        co_return;
    const SimLevelConfig* map = SimConfig::GetLevelConfig(levelId);
    if (!map || GetTargetLevelDevZoneInfo(levelId).empty())
        throw std::out_of_range(Fill("【模拟经营】关卡区域与设施数据构建失败，找不到关卡Id为{0}的配置数据", levelId));

    const SimConfig& config = SimConfig::Instance();
    co_await GameAssetHelper::LoadPackage(config.SimScenePackageName(levelId)); // the old map runs on meanwhile

    if (IsLevelValid())
        RecordManager::SavePending();
    // Nothing is saved between two maps; closing this saves the new one
    RecordTransaction transaction(ETransactionName::SimEntryLevel, /*isEssential=*/true);
    if (IsLevelValid())
        co_await LeaveLevel();

    MakeCurrent(*map);
    _state = Sim::SimState::EntryLevel;
    _crowd->OnEntryLevelPre();
    co_await NextFrame();
    MessageSystem::Send(EntryLevelPreEvent{levelId});

    FlipBookManager::UnregisterAll(); // before the new map's flip-books register
    co_await GameAssetHelper::LoadSceneAsync(config.SimRuntimeLevelPath(levelId), LoadMode::Add);
    co_await GameAssetHelper::LoadSceneAsync(config.SimArtLevelPath(levelId), LoadMode::Add);
    co_await NextFrame(); // all that is active has started now

    co_await OnEntryLevelPost();
    if (_isInit) // time played on another map is no time away
        StampLastUpdate();
    _state = Sim::SimState::Running;
}

Task<> SimManager::UntilLevelIsValid()
{
    co_await Until([] { return Instance().IsLevelValid(); });
}

void SimManager::MakeCurrent(const SimLevelConfig& map)
{
    const SimLevelRecordState firstEntry{.LevelId = map.Id, .SimTime = map.InitSimTime * 60.0};
    _targetLevelId = map.Id;
    _targetLevelConfig = &map;
    _targetLevelRecordState = &_levelRecordStates.try_emplace(map.Id, firstEntry).first->second;
}

Task<> SimManager::OnEntryLevelPost()
{
    App& app = App::Instance();
    ModelHighlightPreview::Resets();
    AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType::InitSimLevel_EntryLevelPost);
    if (DayNightManager* dayNight = DayNightManager::Current())
        dayNight->OnEnterGameLevelPost();
    app.BattlePassManager().OnEnterSimLevel(_targetLevelId, app.AccountManager().GlobalRating());
    LevelInit_Camera();
    LevelInit_DevZoneAndFacility();
    _crowd->LevelInit();
    LevelInit_OpeningTutorialCinematic();
    app.AirRouteManager().OnSimLevelEnter();
    LevelInit_DataStatistics();

    if (!app.InitCompleted())
        co_await _crowd->WaitFastSkinAssetInit();
    if (RealTime() > 0) // a map that has never run starts empty
        _crowd->InitSpawnActor();

    app.OrderManager().EnterSimLevel();
    app.AudioInSceneManager().Init();
    app.ChapterTaskManager().OnEnterLevel();
    app.FlightScheduleManager().EnterSimLevel();
    app.GrowthFundManager().EnterSimLevel();
    app.EmployeeManager().OnEnterSimLevel();
    app.TurntableManager().OnEnterLevel();
    app.LostFoundManager().OnEnterLevel();
    app.SimInteractablePropManager().OnLevelEnter();
    _crowd->LevelInit_SimArea();

    co_await NextFrame();
    MessageSystem::Send(EntryLevelPostEvent{_targetLevelId});
}

void SimManager::LevelInit_OpeningTutorialCinematic()
{
    const auto controllers = Host::Current().Scenes().All<OpeningTutorialCinematicController>();
    _openingTutorialCinematicController = controllers.empty() ? nullptr : controllers.front();
}

Task<> SimManager::LeaveLevel()
{
    _state = Sim::SimState::LeaveLevel;
    OnLeaveLevelPre();
    co_await NextFrame();
    MessageSystem::Send(LeaveLevelPreEvent{_targetLevelId});

    const SimConfig& config = SimConfig::Instance();
    _devZoneControllers.Clear();
    _facilityControllers.Clear();
    co_await GameAssetHelper::UnloadSceneAsync(config.SimRuntimeLevelPath(_targetLevelId));
    co_await GameAssetHelper::UnloadSceneAsync(config.SimArtLevelPath(_targetLevelId));
    GameAssetHelper::UnloadGameAssetPackage(config.SimScenePackageName(_targetLevelId));

    co_await NextFrame();
    MessageSystem::Send(LeaveLevelPostEvent{_targetLevelId});
    OnLeaveLevel_DevZoneAndFacility();
    _state = Sim::SimState::None;
}

void SimManager::OnLeaveLevelPre()
{
    App& app = App::Instance();
    _crowd->LeaveLevelPre();
    for (DevZone* zone : _devZoneControllers.List())
        zone->OnExitLevelPre();
    app.BattlePassManager().DespawnAllStar();
    app.OrderManager().ExitSimLevel();
    app.AudioInSceneManager().Clear();
    app.FlightScheduleManager().LeaveSimLevel();
    app.EmployeeManager().OnExitSimLevel();
    app.TurntableManager().OnExitLevel();
    app.AirRouteManager().OnSimLevelExit();
    app.LostFoundManager().OnExitLevel();
    app.SimInteractablePropManager().OnLevelLeave();
}

} // namespace AppLogic
