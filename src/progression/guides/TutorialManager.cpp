#include "progression/guides/TutorialManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/states/MainPageState.h"
#include "crowd/actor/CrowdActor.h"
#include "fleet/flights/FlightEvents.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/Log.h"
#include "platform/host/Host.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialEvents.h"
#include "records/GameRecord.h"
#include "records/RecordManager.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"
#include "ui/pages/UIPage.h"
#include "ui/popups/TriggeredEventManager.h"

#include <fmt/format.h>
#include <imgui.h>

#include <algorithm>
#include <stdexcept>

namespace AppLogic {
namespace {

bool IsOnItsMap(const GuideInfo& guide)
{
    const SimManager& sim = SimManager::Instance();
    return sim.IsLevelValid() && sim.TargetLevelId() == guide.LevelId;
}

bool IsUnlocked(const GuideInfo& guide)
{
    if (!IsOnItsMap(guide) || App::Instance().AccountManager().GlobalRating() < guide.UnlockRating)
        return false;
    return !guide.UnlockDevZoneId || SimManager::Instance().DevZoneModels().Get(*guide.UnlockDevZoneId).IsBuilt();
}

Task<> RunSteps(Ref<const TutorialFlowGraphModel> graph)
{
    try {
        for (size_t i = 0; i < graph->Steps.size(); ++i) {
            AnalyticsManager::OnGuide(fmt::format("{}_{}", graph->Name(), i + 1));
            co_await graph->Steps[i]->Run();
        }
    } catch (...) { // a guide that didn't end would block every save
        Log::Exception(std::current_exception(), "Guide");
    }
}

void DrawDebugPanel()
{
    for (const auto& [id, guide] : TutorialConfig::Instance().AllGuideInfos) {
        if (!guide.TutorialFlowGraph)
            continue;
        ImGui::PushID(id);
        ImGui::TextUnformatted(std::string(guide.TutorialFlowGraph->Name()).c_str());
        ImGui::SameLine();
        if (ImGui::Button("触发"))
            App::Instance().TriggeredEventManager().AddTriggeredEvent(
                TriggeredEventFlowGraphLowPriority::New(*guide.TutorialFlowGraph));
        ImGui::PopID();
    }
}

} // namespace

TutorialManager& TutorialManager::Instance()
{
    return App::Instance().TutorialManager();
}

void TutorialManager::Init()
{
    _subscriptions.Add<AccountManager::CurrencyChangedEvent>([this] { OnTrigger(GuideTrigger::CurrencyChange); });
    _subscriptions.Add<PageOpenEvent>(
        [this](const PageOpenEvent& opened) { OnTrigger(GuideTrigger::PageOpen, opened.Page->ID()); });
    _subscriptions.Add<GlobalRatingChangeEvent>([this] { OnTrigger(GuideTrigger::GlobalRatingChange); });
    _subscriptions.Add<GlobalDevZoneLevelChanged>([this] { OnTrigger(GuideTrigger::DevZoneLevelChange); });
    _subscriptions.Add<LandingStartEvent>([this] {
        if (MainPageState::IsUndisturbed()) // or the aircraft would be gone by the time that it is shown
            OnTrigger(GuideTrigger::Landing);
    });
    GameConsole::AddDebug("新手引导", &DrawDebugPanel);
}

void TutorialManager::Update()
{
    if (!AppStateMachine::Instance().IsActive(AppStateId::SimState) || !SimManager::Instance().IsLevelValid())
        EndFlowGraph();
    _routines.Update();
}

void TutorialManager::OnTrigger_AppLaunch()
{
    OnTrigger(GuideTrigger::AppLaunch);
}

void TutorialManager::OnTrigger(GuideTrigger trigger, std::optional<UIPageId> page)
{
    for (const auto& [id, guide] : TutorialConfig::Instance().AllGuideInfos) {
        const bool isMeant = std::ranges::count(guide.Triggers, trigger) > 0 && (!page || page == guide.TriggerPage);
        if (isMeant && !IsGuideCompleted(id) && !IsGuideRunning(id) && IsUnlocked(guide))
            Trigger(guide);
    }
}

void TutorialManager::Trigger(const GuideInfo& guide)
{
    App::Instance().TriggeredEventManager().AddTriggeredEvent(TriggeredEventTutorial::New(guide));
}

bool TutorialManager::CheckGuideShowCondition(const GuideInfo& guide) const
{
    if (IsGuideCompleted(guide.GuideId))
        return false;
    if (UIManager::Instance().IsPageOpen(UIPageId::CloudSaveChoosePage)) // it needs to save, which a guide forbids
        return false;
    switch (guide.ShowCondition) {
    case GuideShowCondition::Always:
        return true;
    case GuideShowCondition::InAppState:
        return AppStateMachine::Instance().IsActive(guide.ShowState);
    }
    throw std::invalid_argument(fmt::format("Guide {} has an unknown show condition", guide.GuideId));
}

void TutorialManager::StartGuide(int guideId)
{
    const GuideInfo& guide = TutorialConfig::Instance().AllGuideInfos.At(guideId);
    EndFlowGraph();

    RecordManager::SavePending(); // nothing is saved until it ends
    RecordManager::BeginTransaction(ETransactionName::Tutorial);
    _runningGuide = guideId;
    DisableGameInput(true);
    MessageSystem::Send(GuideStartEvent{guideId});

    if (guide.TutorialFlowGraph && IsOnItsMap(guide)) // the map may have been left while it waited for its turn
        StartFlowGraph(*guide.TutorialFlowGraph, [this] { EndGuide(); });
    else
        EndGuide();
}

void TutorialManager::EndRunningGuide()
{
    if (_runningGuide)
        EndFlowGraph();
}

void TutorialManager::EndGuide()
{
    // Before the transaction ends, or the guide would veto its own save.
    const int guideId = *std::exchange(_runningGuide, std::nullopt);
    _completedGuides.insert(guideId);
    RecordManager::EndTransaction(ETransactionName::Tutorial, /*isEssential=*/true);

    DisableGameInput(false);
    MessageSystem::Send(GuideEndEvent{guideId});
}

void TutorialManager::StartFlowGraph(const TutorialFlowGraphModel& graph, std::function<void()> onComplete)
{
    EndFlowGraph();
    _onGraphComplete = std::move(onComplete);
    _graphRoutine = _routines.StartRoutine(RunSteps(graph), [this] { EndFlowGraph(); });
}

void TutorialManager::EndFlowGraph()
{
    if (!_onGraphComplete)
        return;
    const std::function<void()> onComplete = *std::exchange(_onGraphComplete, std::nullopt);
    _routines.StopRoutine(_graphRoutine);

    SetTimeRate(1);
    SetPauseGame(false);
    ResumeSimTime();
    SetPauseCrowdSpawner(false);
    SetCrowdSpeedRate(1);
    HideHand();

    if (onComplete)
        onComplete();
}

void TutorialManager::DisableGameInput(bool disable)
{
    if (SimMainCamera* camera = SimManager::Instance().MainCamera.Get())
        camera->isDisableInput = disable;
}

void TutorialManager::SetCrowdSpeedRate(float rate)
{
    Instance()._crowdSpeedRate = rate;
    for (CrowdActor* actor : CrowdActor::AllActorList())
        actor->UpdateFinalMoveSpeed();
}

void TutorialManager::SetTimeRate(float rate)
{
    if (std::exchange(_timeRate, rate) != rate) // a scale that somebody else has set stays
        AppTimeUtil::ScaleTime(rate);
}

void TutorialManager::SetPauseGame(bool pause)
{
    if (std::exchange(_isPauseGame, pause) == pause)
        return;
    if (pause)
        AppTimeUtil::PauseGame(PauseGameCause::Tutorial);
    else
        AppTimeUtil::StartGame(PauseGameCause::Tutorial);
}

void TutorialManager::ShowHand(SceneObject& target)
{
    HideHand();
    _hand = Host::Current().Pools().Take(*TutorialConfig::Instance().Hand, &target);
    _hand->Get<TimelinePlayer>()->Play();
}

void TutorialManager::HideHand()
{
    if (SceneObject* hand = std::exchange(_hand, {}).Get())
        Host::Current().Pools().GiveBack(*hand);
}

void TutorialManager::Load(const GameRecord& record)
{
    const TutorialRecord& saved = record.TutorialRecord;
    _completedGuides = {saved.CompletedGuide.begin(), saved.CompletedGuide.end()};

    const bool isOlderThanGuides = saved.TutorialRecordVersion == TutorialRecordVersion::NoVersion
        && record.version != GameRecordVersion::NoVersion;
    if (isOlderThanGuides || TutorialConfig::Instance().SkipsGuides) {
        for (const auto& [id, guide] : TutorialConfig::Instance().AllGuideInfos)
            _completedGuides.insert(id);
    }
}

void TutorialManager::Save(GameRecord& record)
{
    record.TutorialRecord = {
        TutorialRecordVersion::Init, std::vector(_completedGuides.begin(), _completedGuides.end())};
}

} // namespace AppLogic
