#pragma once

#include "app/states/AppStateMachine.h"

namespace AppLogic {

/// The running map. It is entered from the launch or from a map switch, and passes on to the entry of that kind.
class SimState final : public AppState {
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState&) override { }
};

class Sim_EnterFromAppLaunchState final : public AppState {
    void OnActive(Activation&) override;
    void OnDeactivate(AppState&) override { }
};

class Sim_EnterFromLevelSwitchState final : public AppState {
    void OnActive(Activation&) override;
    void OnDeactivate(AppState&) override { }
};

} // namespace AppLogic
