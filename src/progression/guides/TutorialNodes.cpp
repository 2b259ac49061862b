#include "progression/guides/TutorialNodes.h"

#include "app/App.h"
#include "app/states/SelectedDevZoneState.h"
#include "crowd/CrowdManager.h"
#include "crowd/SimActorLines.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/spawn/CrowdSpawner.h"
#include "fleet/flights/FlightEvents.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "orders/board/OrderManager.h"
#include "platform/core/Text.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/guides/TutorialManager.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"
#include "ui/pages/UIManager.h"

#include <algorithm>
#include <stdexcept>

namespace AppLogic {
namespace {

/// The facility's first spawner of vehicles.
CrowdSpawner& VehicleSpawnerOf(int facilityId)
{
    for (const Ref<CrowdSpawner>& spawner : SimManager::Instance().Crowd().CrowdSpawnerList()) {
        if (spawner->SendsVehicles() && spawner->OwnerFacility && spawner->OwnerFacility->FacilityId == facilityId)
            return *spawner;
    }
    throw std::out_of_range(Fill("Facility {0} sends no vehicles", facilityId));
}

Task<> UntilAtMost(float seconds, std::function<bool()> condition)
{
    RealtimeWait_Tutorial limit(seconds);
    co_await Until([&] { return condition() || limit.IsOver(); });
}

} // namespace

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

Task<> OpeningCinematicNode::Run() const
{
    if (OpeningTutorialCinematicController* opening = SimManager::Instance().OpeningTutorialCinematic())
        co_await opening->Play();
}

Task<> CameraZoomInNode::Run() const
{
    const Ref<SimMainCamera> camera = SimManager::Instance().MainCamera;
    Vary(0, 1, {.Seconds = Seconds, .Easing = Ease::InOutCubic, .Unscaled = true},
        [camera, from = camera->FinalOffset(), to = Position](
            float share) { camera->SetFinalOffset(Blend(from, to, share)); })
        .For(*camera);

    // On its own, so that it gives the touches back even when the guide is cut short.
    const Running<> zoom =
        Start(SimManager::Instance().PlayCameraZoomIn(/*fromSize=*/82, /*toSize=*/28, Seconds, /*startDelay=*/0));
    co_await Until([&] { return !zoom.IsRunning(); });
    TutorialManager::DisableGameInput(TutorialManager::IsGuideRunning()); // the zoom's end has allowed it
}

Task<> MoveCameraNode::Run() const
{
    if (SelectedDevZoneState::Get().SelectedDevZone()) // the camera stays with the zone that the player has opened
        co_return;
    const Ref<SimMainCamera> camera = SimManager::Instance().MainCamera;
    camera->focusTweenDuration = Seconds;
    camera->focusEase = Easing;
    camera->FocusCameraOnPosition(Position, Size);
    co_await UntilAtMost(Seconds, [&] { return !camera->DisableMoves(); });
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

void OpeningWaveNode::Do() const
{
    VehicleSpawnerOf(FacilityId).SpecialSpawn_OpeningGuide(CrowdNum, "FirstGuest", {});
}

Task<> WaitForOpeningWaveNode::Run() const
{
    const std::vector<Ref<CrowdSpawnerEffect>>& waves = VehicleSpawnerOf(FacilityId).EffectList();
    auto* wave = waves.empty() ? nullptr : dynamic_cast<CrowdSpawnerEffect_Vehicle*>(waves.front().Get());
    if (!wave || wave->SpawnedCustomerCount() > 0)
        co_return;

    const Running<> wait = Start(wave->OpeningGuide_WaitForTheFirstActorSpawn());
    co_await UntilAtMost(Seconds, [&] { return !wait.IsRunning(); });
}

Task<> WaitForEventNode::Run() const
{
    bool hasCome = false;
    const auto onEvent = [&] { hasCome = true; };
    Subscriptions subscriptions;
    if (Event == GuideEvent::BoardingPrepare)
        subscriptions.Add<BoardingPrepareEventData>(onEvent);
    else if (Event == GuideEvent::BoardingStart)
        subscriptions.Add<BoardingStartEventData>(onEvent);
    else
        subscriptions.Add<AircraftActionEarningEventData>(onEvent);
    co_await UntilAtMost(Seconds, [&] { return hasCome; });
}

Task<> WaitForPassengerNode::Run() const
{
    const auto hasComeSoFar = [this](const CrowdActor* actor) {
        const auto* step = dynamic_cast<const CrowdActorAi_Interaction*>(actor->Ai());
        const Facility* target = step ? step->TargetFacility() : nullptr;
        return target && target->FacilityId == FacilityId && step->State() == State;
    };
    co_await UntilAtMost(Seconds, [&] { return std::ranges::any_of(CrowdActor::AllActorList(), hasComeSoFar); });
}

Task<> WaitWhilePageIsOpenNode::Run() const
{
    co_await UntilAtMost(Seconds, [this] { return !UIManager::Instance().IsPageOpen(Page); });
}

Task<> PointNode::Run() const
{
    const Ref<TutorialUiRef> target = TutorialUiRef::Find(Id);
    if (!target)
        co_return;

    TutorialManager::Instance().ShowHand(target->Object());
    co_await UntilAtMost(Seconds, [&] { return !target || !target->IsWorking() || target->Id() != Id; });
    TutorialManager::Instance().HideHand();
}

void SpawnOrderResourceNode::Do() const
{
    App::Instance().OrderManager().SpawnOrderResource(DevZoneId, HowMany);
}

void SpawnBattlePassStarNode::Do() const
{
    App::Instance().BattlePassManager().TutorialTrySpawnStar(DevZoneId);
}

void SetExtraCashFeatureReadyNode::Do() const
{
    App::Instance().GameAdditionalFeatureManager().ExtraCashController.SetReadyForce();
}

} // namespace AppLogic
