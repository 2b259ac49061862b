#include "progression/guides/TutorialNodes.h"

#include "app/App.h"
#include "crowd/SimActorLines.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "progression/guides/TutorialManager.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/DevZone.h"

namespace AppLogic {

Task<> InstantNode::Run() const
{
    Do();
    co_return;
}

Task<> DelayNode::Run() const
{
    co_await RealtimeWait_Tutorial(Seconds);
}

void PaceNode::Do() const
{
    TutorialManager& tutorial = TutorialManager::Instance();
    tutorial.SetTimeRate(TimeRate);
    tutorial.SetPauseGame(PauseGame);
    tutorial.SetPauseCrowdSpawner(PauseCrowdSpawner);
    TutorialManager::SetCrowdSpeedRate(CrowdSpeedRate);
    if (PauseSimTime)
        tutorial.PauseSimTime();
    else
        tutorial.ResumeSimTime();
}

Task<> CameraZoomInNode::Run() const
{
    // On its own, so that it gives the touches back even when the guide is cut short.
    const Running<> zoom =
        Start(SimManager::Instance().PlayCameraZoomIn(/*fromSize=*/82, /*toSize=*/28, Seconds, /*startDelay=*/0));
    co_await Until([&] { return !zoom.IsRunning(); });
    TutorialManager::DisableGameInput(TutorialManager::IsGuideRunning()); // the zoom's end has allowed it
}

Task<> MoveCameraNode::Run() const
{
    const Ref<SimMainCamera> camera = SimManager::Instance().MainCamera;
    camera->focusTweenDuration = Seconds;
    camera->focusEase = Easing;
    camera->FocusCameraOnPosition(Position, Size);

    RealtimeWait_Tutorial limit(Seconds);
    co_await Until([&] { return !camera->DisableMoves() || limit.IsOver(); });
}

void SelectDevZoneNode::Do() const
{
    SimManager::Instance().SelectDevZone(DevZoneId);
}

Task<> SpeakNode::Run() const
{
    SceneObject& speaker = SimManager::Instance().DevZoneControllers().Get(DevZoneId).GetUIBubbleRoot();
    SimActorLines::TriggerSimActorLineDirect(speaker, Idt, Emoji, Seconds, /*delay=*/0);
    co_await RealtimeWait_Tutorial(Seconds);
}

void SpawnByPasswordNode::Do() const
{
    MessageSystem::Send(SpawnByPasswordEvent{Password, CrowdNum});
}

Task<> PointNode::Run() const
{
    const Ref<TutorialUiRef> target = TutorialUiRef::Find(Id);
    if (!target)
        co_return;

    TutorialManager::Instance().ShowHand(target->Object());
    RealtimeWait_Tutorial limit(Seconds);
    co_await Until([&] { return !target || !target->IsWorking() || limit.IsOver(); });
    TutorialManager::Instance().HideHand();
}

void SpawnBattlePassStarNode::Do() const
{
    App::Instance().BattlePassManager().TutorialTrySpawnStar(DevZoneId);
}

void SetExtraCashFeatureReadyNode::Do() const
{
    App::Instance().GameAdditionalFeatureManager().SetReadyForce();
}

} // namespace AppLogic
