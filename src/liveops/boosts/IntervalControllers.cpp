#include "liveops/boosts/IntervalControllers.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "crowd/actor/CrowdActor.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "progression/guides/TutorialEvents.h"
#include "ui/popups/TriggeredEventManager.h"

namespace AppLogic {

void AdditionalFeatureControllerInterval::Init(int triggerSucceedCD, int postponeCD)
{
    _triggerSucceedCD = triggerSucceedCD;
    _postponeCD = postponeCD;
    UpdateState();
}

bool AdditionalFeatureControllerInterval::Take()
{
    if (!App::Instance().AdEventManager().TryCallAdEvent(_placement, [this] { OnAdVideoRewardGrant(); }))
        return false;
    CoolDown(_triggerSucceedCD);
    return true;
}

void AdditionalFeatureControllerInterval::CoolDown(int seconds)
{
    _currentUsedCD = seconds;
    _lastTriggeredTimestamp = AppTimeUtil::GetNow();
    UpdateState();
}

bool CrowdActorSpeedUpController::IsFeatureUnlock() const
{
    return HasRating(Config().CrowdActorMoveAccelerationUnlockLevel);
}

double CrowdActorSpeedUpController::SpeedUpTimeLeft() const
{
    return SecondsLeft(_rewardGrantTimestamp, Config().CrowdActorSpeedUpDuration);
}

void CrowdActorSpeedUpController::OnAdVideoRewardGrant()
{
    _isInSpeedUp = true;
    _rewardGrantTimestamp = AppTimeUtil::GetNow();
    CrowdActor::ActivateAccelerationEffect();
    MessageSystem::Send(CrowdActorSpeedUpBeginEvent{});
}

void CrowdActorSpeedUpController::Tick()
{
    UpdateState();
    if (!_isInSpeedUp || SpeedUpTimeLeft() > 0)
        return;
    _isInSpeedUp = false;
    CrowdActor::DeactivateAccelerationEffect();
    MessageSystem::Send(CrowdActorSpeedUpEndEvent{});
}

bool ExtraCrowdActorController::IsFeatureUnlock() const
{
    return HasRating(Config().ExtraCrowdUnlockLevel);
}

void ExtraCrowdActorController::OnAdVideoRewardGrant()
{
    if (const TutorialFlowGraphModel* graph = Config().ExtraCrowdFlowGraphModel.Get())
        App::Instance().TriggeredEventManager().AddTriggeredEvent(TriggeredEventFlowGraphLowPriority::New(*graph));
}

bool ExtraBattlePassStarController::IsFeatureUnlock() const
{
    const BattlePassModel* pass = App::Instance().BattlePassManager().CurrBattlePass();
    return pass && pass->Level >= Config().BattlePassStarDropUnlockLevel && !pass->IsMaxLevel();
}

double ExtraBattlePassStarController::EffectTimeLeft() const
{
    return SecondsLeft(_rewardGrantTimestamp, Config().BattlePassStarDropEffectDuration);
}

void ExtraBattlePassStarController::OnAdVideoRewardGrant()
{
    _isInEffect = true;
    _rewardGrantTimestamp = AppTimeUtil::GetNow();
    App::Instance().BattlePassManager().GetAdBuff();
    MessageSystem::Send(ExtraBattlePassStarBeginEvent{});
}

void ExtraBattlePassStarController::Tick()
{
    UpdateState();
    if (!_isInEffect || EffectTimeLeft() > 0)
        return;
    _isInEffect = false;
    App::Instance().BattlePassManager().LoseAdBuff();
    MessageSystem::Send(ExtraBattlePassStarEndEvent{});
}

} // namespace AppLogic
