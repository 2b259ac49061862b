#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"

#include <algorithm>

namespace AppLogic {

using enum GameAdditionalFeatureState;

GameAdditionalFeatureState GameAdditionalFeatureControllerBase::GetCurrentState() const
{
    if (!IsFeatureUnlock())
        return Locked;
    return IsReady() ? WaitingTrigger : CoolingDown;
}

void GameAdditionalFeatureControllerBase::UpdateState()
{
    const GameAdditionalFeatureState state = GetCurrentState();
    if (state == _currentState)
        return;

    _currentState = state;
    switch (state) {
    case Locked:
        return OnLockedStateEnter();
    case WaitingTrigger:
        return OnWaitingTriggerStateEnter();
    case CoolingDown:
        return OnCoolingDownStateEnter();
    }
}

bool GameAdditionalFeatureControllerBase::TriggerFeature()
{
    return GetCurrentState() == WaitingTrigger && Take();
}

void GameAdditionalFeatureControllerBase::OnWaitingTriggerStateEnter()
{
    MessageSystem::Send(GameAdditionalFeatureReadyEvent{FeatureId});
}

void GameAdditionalFeatureControllerBase::OnCoolingDownStateEnter()
{
    MessageSystem::Send(GameAdditionalFeatureCoolDownEvent{FeatureId});
}

const GameAdditionalFeatureConfig& GameAdditionalFeatureControllerBase::Config()
{
    return GameAdditionalFeatureConfig::Instance();
}

GameAdditionalFeatureManager& GameAdditionalFeatureControllerBase::Manager()
{
    return App::Instance().GameAdditionalFeatureManager();
}

bool GameAdditionalFeatureControllerBase::HasRating(int unlockLevel)
{
    return App::Instance().AccountManager().GlobalRating() >= unlockLevel;
}

double GameAdditionalFeatureControllerBase::SecondsLeft(double timeStamp, int seconds)
{
    return std::max(0.0, timeStamp + seconds - AppTimeUtil::GetNow());
}

} // namespace AppLogic
