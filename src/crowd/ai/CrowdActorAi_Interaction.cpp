/*
 * Takes a passenger through a service as a small state machine that `Tick` drives. The step heads
 * for the end of the line and reports to the target's context, and `SetTarget` then moves it to a
 * point, as often as needed. A point with a service time runs the countdown and, where wanted, a
 * progress bubble; one without leads straight to `InteractionSuccess`. There only a fixed point
 * lets the step finish and settle the trade. The context, the point and the zone's count of
 * postponed passengers hold state for the step, which `OnStop` gives back.
 */
#include "crowd/ai/CrowdActorAi_Interaction.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "config/rows/Crowd.h"
#include "crowd/Chance.h"
#include "crowd/CrowdConfig.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "crowd/luggage/CheckInCounterFacility.h"
#include "crowd/places/InteractionPoint.h"
#include "crowd/places/InteractionPointContext.h"
#include "framework/utility/GameUtility.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "progression/guides/TutorialManager.h"
#include "sim/SimManager.h"
#include "sim/scene/SpendMoney.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

using enum CrowdActorAi_InteractionState;

constexpr float NearEndOfLine = 2; // metres

} // namespace

CrowdActorAi_Interaction* CrowdActorAi_Interaction::New(
    InteractionPointOwner& target, bool isTradeSettlement, StartCallback onInteractionStart)
{
    auto& step = TakeFromPool<CrowdActorAi_Interaction>();
    step._target = target;
    step._isTradeSettlement = isTradeSettlement;
    step._onInteractionStart = std::move(onInteractionStart);
    step._state = MoveToInteractionEnd;
    step.OnInteractionSuccess = nullptr;
    step.IsPauseRemainderInteractionTime = false;
    // The context is found through `_target`, so the step can register only after that is set.
    step.TargetContext().OnEnter(step);
    return &step;
}

DevZone* CrowdActorAi_Interaction::TargetDevZone() const
{
    return dynamic_cast<DevZone*>(_target.Get());
}

Facility* CrowdActorAi_Interaction::TargetFacility() const
{
    return dynamic_cast<Facility*>(_target.Get());
}

InteractionPointContext& CrowdActorAi_Interaction::TargetContext() const
{
    return _target->GetInteractionPointContext();
}

float CrowdActorAi_Interaction::PostponeInteractionProgress() const
{
    return 1 - _remainderPostponeInteractionTime / CrowdConfig::Current().PostponeDuration;
}

void CrowdActorAi_Interaction::Init()
{
    Enter(MoveToInteractionEnd, 0.1f);
    _initTime = SimManager::Instance().InteractionTime();
    _interactionSuccessTime = -1;
    _isSpawning = Owner().IsSpawning;
    Owner().SittWaitTimeout = false;

    InteractionPointContext& context = TargetContext();
    // A passenger that is put in place, or a line without an end position, has no walk to wait
    // for, so the context hears of it at once.
    if (!_isSpawning && context.EndQueuePosition())
        Owner().MoveTo({.TargetPosition = context.EndQueuePosition(), .StoppingDistance = NearEndOfLine});
    else
        context.OnReachEndPosition(*this);
}

void CrowdActorAi_Interaction::Enter(CrowdActorAi_InteractionState state, float tickInterval)
{
    _state = state;
    _needAiTickInterval = tickInterval;
}

void CrowdActorAi_Interaction::SetTarget(InteractionPoint& target)
{
    // The old point is released before the new one is occupied, so the step never holds two.
    if (_point)
        _point->Release(*this);
    _point = target;
    target.Occupy(*this);
    Enter(MoveToInteraction, 0.3f);

    const Vec3 position = target.Position();
    const std::optional<Vec3> forward = target.Forward();
    _animGroup = target.RandomAnimGroup();
    if (Owner().IsSpawning) {
        Owner().SetPositionAndRotation(position, forward ? LookAlong(*forward) : RandomYaw({0, 360}));
        Owner().PlayAnimGroup(_animGroup); // no walk ends here that would give it a pose
        // With no walk under way this goes straight on to `ReachPoint`, without waiting for the
        // next tick.
        Tick();
    } else {
        // The service starts with a later tick. Until then nobody is to stand upright in a bench.
        const bool takesPose = target.InteractionTime() != 0;
        Owner().MoveTo({.TargetPosition = position,
            .AccurateEndPosition = target.Type != InteractionPointType::Area,
            .EndForward = forward,
            .MoveEndAnimGroup = takesPose ? _animGroup : nullptr});
    }
}

void CrowdActorAi_Interaction::Tick()
{
    switch (_state) {
    case MoveToInteractionEnd:
        // While the passenger stands here without a point, the context is asked again on each
        // tick.
        if (!Owner().IsMoving())
            TargetContext().OnReachEndPosition(*this);
        break;
    case MoveToInteraction:
        if (!Owner().IsMoving())
            ReachPoint();
        break;
    case Interaction:
        TickService();
        break;
    case InteractionSuccess:
        // On a point that isn't fixed the step stays in this state until `SetTarget` sends it on.
        if (_point->IsFixed())
            FinishService();
        break;
    case Success:
        break;
    }
}

void CrowdActorAi_Interaction::ReachPoint()
{
    if (const float seconds = _point->InteractionTime(); seconds != 0)
        StartService(seconds);
    else
        Enter(InteractionSuccess, 0.5f);

    if (_onInteractionStart)
        _onInteractionStart(Owner(), _target->GetUIBubbleRoot());
    _point->StartUse();
}

void CrowdActorAi_Interaction::StartService(float seconds)
{
    if (_point->NeedShowInteractionProgressUI())
        OpenBubble();
    if (_point->IsHideLuggageInHandWhenInteraction)
        Owner().SetInHandLuggageVisible(false);
    // Both start equal, so `InteractionProgress` begins at 0; with 4 of 10 seconds left it returns
    // 0.6.
    _interactionTime = _remainderInteractionTime = seconds;
    Owner().PlayAnimGroup(_animGroup);
    _point->SetRelativePosition(Owner());
    Enter(Interaction, 0);
    TargetContext().OnFixedInteractionStart();
}

void CrowdActorAi_Interaction::OpenBubble()
{
    SceneObject& anchor = _point->InteractionProgressUIPos ? *_point->InteractionProgressUIPos : *Owner().UIBubbleRoot;
    _interactionBubble = dynamic_cast<CrowdInteractionBubble&>(
        UIManager::Instance().OpenWorldUI(WorldUIId::CrowdInteractionBubble, anchor));
    if (DrawsPostpone()) {
        _remainderPostponeInteractionTime = CrowdConfig::Current().PostponeDuration;
        _interactionBubble->EnterPostpone();
        SetPostpone(_interactionBubble->IsPostpone());
    }
}

bool CrowdActorAi_Interaction::DrawsPostpone() const
{
    const CrowdConfig& config = CrowdConfig::Current();
    // The draw comes last, after the guide, the rating and both limits on postponed services have
    // been checked. A `PostponeProbability` of 25 gives a chance of 0.25.
    return !TutorialManager::IsGuideRunning(WelcomeGuide)
        && App::Instance().AccountManager().GlobalRating() >= config.PostponeUnlockLevel
        && _target->ZoneModel().PostponeActorCount < config.MaxCoexistCount_Devzone
        && std::ssize(CrowdInteractionBubble::PostponeList()) < config.MaxCoexistCount_Level
        && GameUtility::RandomChance(static_cast<float>(config.PostponeProbability) / 100);
}

void CrowdActorAi_Interaction::SetPostpone(bool isPostpone)
{
    // The count changes only when the flag does, so the calls from each service tick don't add the
    // same passenger twice.
    if (std::exchange(_isPostpone, isPostpone) != isPostpone)
        _target->ZoneModel().PostponeActorCount += isPostpone ? 1 : -1;
}

void CrowdActorAi_Interaction::TickService()
{
    _point->SetRelativePosition(Owner());

    float seconds = SimManager::Instance().InteractionTimeDelta();
    if (CrowdActor::IsInAccelerationEffect() && _point->NeedShowInteractionProgressUI())
        seconds *= GameAdditionalFeatureConfig::Instance().CrowdActorInteractAccelerationFactor;
    // Only one countdown runs at a time: the delay while postponed, otherwise the service.
    // `IsPauseRemainderInteractionTime` doesn't hold up the delay.
    if (_isPostpone)
        _remainderPostponeInteractionTime -= seconds;
    else if (!IsPauseRemainderInteractionTime)
        _remainderInteractionTime -= seconds;

    if (_interactionBubble)
        UpdateBubble(*_interactionBubble);
    // The bubble may have ended the delay, by a tap or in `UpdateBubble` just now, so its state is
    // copied back; the service time runs again from the next tick.
    SetPostpone(_interactionBubble && _interactionBubble->IsPostpone());

    if (_remainderInteractionTime <= 0) {
        CloseBubble();
        // The new state is set before the context and the callback are told, so both see a service
        // that is over.
        Enter(InteractionSuccess, 0.5f);
        TargetContext().OnFixedInteractionEnd();
        if (OnInteractionSuccess)
            OnInteractionSuccess();
    }
}

void CrowdActorAi_Interaction::UpdateBubble(CrowdInteractionBubble& bubble)
{
    // Clearing the flag as it is read makes a tap count once, and several taps between two ticks
    // count as one. At a service time of 10 and a factor of 0.2, it takes off 2 seconds.
    if (std::exchange(bubble.NeedAccelerate, false))
        _remainderInteractionTime -= _interactionTime * CrowdConfig::Current().InteractionClickAccelerateTime;
    bubble.SetProgress(InteractionProgress(), CrowdActor::IsInAccelerationEffect());
    if (bubble.IsPostpone())
        bubble.SetPostponeProcess(PostponeInteractionProgress());
}

void CrowdActorAi_Interaction::CloseBubble()
{
    if (CrowdInteractionBubble* bubble = std::exchange(_interactionBubble, {}).Get())
        UIManager::Instance().CloseWorldUI(*bubble);
    SetPostpone(false);
}

void CrowdActorAi_Interaction::FinishService()
{
    Enter(Success, 1);
    _interactionSuccessTime = SimManager::Instance().InteractionTime();
    if (_point->IsHideLuggageInHandWhenInteraction)
        Owner().SetInHandLuggageVisible(true);
    RunStoreLuggageLogic();
    // Read before the passenger is moved to the end position, so the money shows where it was
    // served.
    const Vec3 paidAt = Owner().Object().Position();
    if (const SceneObject* end = _point->InteractionEndPosition.Get())
        Owner().SetPositionAndRotation(end->Position(), end->Rotation());

    // `_isSpawning` was kept by `Init`, so a passenger put in place then earns no star, whatever
    // its own flag says by now.
    if (!_isSpawning)
        App::Instance().BattlePassManager().TrySpawnStar(*_target);
    if (_isTradeSettlement && SimManager::Instance().OnTradeSettlement(*_target))
        ShowSpendMoney(paidAt);
}

void CrowdActorAi_Interaction::RunStoreLuggageLogic()
{
    const auto* counter = dynamic_cast<CheckInCounterFacility*>(_target.Get());
    if (counter && _point->IsCheckInPoint && Owner().Info().GivenLuggageWhenCheckIn)
        LuggageManager::StoreLuggage(Owner(), *counter->LuggagePathController);
}

void CrowdActorAi_Interaction::OnStop()
{
    // Comes first, because ending a postponement lowers the count through `_target`, which is
    // emptied below.
    CloseBubble();
    if (InteractionPoint* point = std::exchange(_point, {}).Get())
        point->Release(*this);
    if (InteractionPointOwner* target = std::exchange(_target, {}).Get())
        target->GetInteractionPointContext().OnExit(*this);
    if (_owner) {
        _owner->SetInHandLuggageVisible(true); // it may be sent away in the middle of its service
        _owner->StopMove();
    }
}

} // namespace AppLogic
