/*
 * Brings the simulation up once and then drives it frame by frame. Start-up builds what spans all
 * maps before it enters the target map, and only afterwards sets the tip alarms, the rating
 * subscription and the offline figures. Each frame moves the clock first, so the crowd, the
 * statistics and the zones work with that frame's times.
 */
#include "sim/SimManager.h"

#include "app/App.h"
#include "app/launch/AppLaunchStepStatistic.h"
#include "crowd/CrowdManager.h"
#include "framework/performance/PerformanceManager.h"
#include "platform/graphics/Material.h"
#include "platform/scene/Layers.h"
#include "platform/tasks/Task.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "sim/SimConfig.h"
#include "sim/zones/SimObjectModel.h"

namespace AppLogic {

SimManager::SimManager() : _crowd(std::make_unique<CrowdManager>())
{
}

SimManager::~SimManager() = default;

SimManager& SimManager::Instance()
{
    return App::Instance().SimManager();
}

int SimManager::Layer()
{
    return Layers::Sim;
}

uint32_t SimManager::CullingMask()
{
    // The layer is a bit index: layer 8 would give the mask 256.
    return 1u << Layer();
}

bool SimManager::IsLevelValid() const
{
    using enum Sim::SimState;
    return _state == Running || _state == Background || _state == Pause;
}

Task<> SimManager::Init()
{
    _crowd->Init();
    AppLaunchStepStatistic::SetCurrentStep(AppLaunchStepType::OpenSimLevel);
    RebuildSimContrastTable();
    BuildUpDevZoneRatingModels();
    InitSimLevelUpgradeCounterPart();
    co_await EntryLevel(_targetLevelId);
    AddTipAlarms();
    // Stars also come without an upgrade: from the order board
    _ratingChanges = MessageSystem::Subscribe<GlobalRatingChangeEvent>([this] {
        // Between two maps there is nothing to refresh, so the change is skipped.
        if (!IsLevelValid())
            return;
        UpdateAllSimObjectUnlockCondition();
        for (const std::unique_ptr<SimObjectModel>& model : _ownedModels)
            model->RefreshFinalCash(); // satisfaction counts only from some rating on
    });
    UpdateOfflineEarningsTimeData();
    Init_Debug();
    // Until here, LevelInit_DataStatistics skips its figures. Later map entries compute them at
    // once.
    _isInit = true;
}

void SimManager::InitHighlight()
{
    const SimConfig& config = SimConfig::Instance();
    ModelHighlightPreview::Init({
        .Material = config.ModelHighlightMaterial.Get(),
        .Colour = config.ModelHighlightColor,
        .Alpha = config.ModelHighlightAlpha,
        .BreathInterval = config.ModelHighlightBreathInterval,
        .ShaderNames = config.NeedModelHighlightShaderList,
    });
}

void SimManager::Update()
{
    if (!IsLevelValid())
        return;
    Update_Time();
    _crowd->Tick();
    Tick_DataStatistics();
    TickDevZonePart();
    // Stamped in each ticked frame, so an absence counts from the last frame in which a map was
    // running.
    StampLastUpdate();
    PerformanceManager::Update();
}

} // namespace AppLogic
