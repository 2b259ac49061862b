#pragma once

#include "app/states/AppStateMachine.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace AppLogic {

class AppLaunchPage;

/// Takes the app from the launch scene to the running map.
class AppLaunchState final : public AppState {
    void OnActive(Activation&) override;
    void OnDeactivate(AppState&) override;

    Task<> Launch();
    void ShowLaunchPage();
    void UpdateProgress();

    Ref<SceneObject> _appLaunchRoot;
    Ref<AppLaunchPage> _refAppLaunchPage;
    Subscription _stepChanged;
};

/// Stands in the launch scene and builds the state machine after the first frame.
class AppStateMachineStarter final : public Component {
protected:
    void Started() override;
};

} // namespace AppLogic
