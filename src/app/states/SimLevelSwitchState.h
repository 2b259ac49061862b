#pragma once

#include "app/states/AppStateMachine.h"

namespace AppLogic {

/// Takes the player to another map behind the clouds.
class SimLevelSwitchState final : public AppState {
public:
    struct StateParam : StateParamBase {
        int TargetLevelId = 0;

        static StateParam& New(int targetLevelId);
    };

    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

private:
    void OnStateMachineEndBuild() override;
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState&) override { }
    StateParamBase* OnPushToStack() override;
    void DrawDebugPanel();

    int _targetLevelId = 0;
    int _debugTargetLevelId = 1;
};

} // namespace AppLogic
