#include "app/states/SimState.h"

#include "app/App.h"
#include "progression/guides/TutorialManager.h"

#include <stdexcept>

namespace AppLogic {

void SimState::OnActive(Activation& activation)
{
    const AppState* from = activation.FromState;
    if (from && from->StateId() == AppStateId::AppLaunchState)
        StateMachine().GoTo(AppStateId::Sim_EnterFromAppLaunchState, /*pushToStack=*/false);
    else if (from && from->StateId() == AppStateId::SimLevelSwitchState)
        StateMachine().GoTo(AppStateId::Sim_EnterFromLevelSwitchState, /*pushToStack=*/false);
    else
        throw std::logic_error(
            "SimState OnActive 意外的来源状态 fromStateId:" + (from ? ToString(from->StateId()) : ""));
}

void Sim_EnterFromAppLaunchState::OnActive(Activation&)
{
    App::Instance().TutorialManager().OnTrigger_AppLaunch();
    StateMachine().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
}

void Sim_EnterFromLevelSwitchState::OnActive(Activation&)
{
    StateMachine().GoTo(AppStateId::Sim_MainPageState, /*pushToStack=*/false);
}

} // namespace AppLogic
