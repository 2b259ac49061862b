#pragma once

#include "app/Prelude.h"
#include "platform/core/Ref.h"

#include <string>
#include <vector>

namespace cfg {
struct EmployeeActorInfo;
}

namespace Platform {
class SceneObject;
}

namespace Vornet {
class WorldUIElement;
}

namespace AppLogic {

class EmployeeActorController;

/// A manager's visit: the walk in, and the wait under a bubble until the player hires or declines.
class EmployeeIntroduceAction final : public Referable {
public:
    EmployeeIntroduceAction(const EmployeeActorInfo& info, EmployeeActorController& controller);

    /// The visitors who have arrived.
    static const std::vector<Ref<EmployeeIntroduceAction>>& WaitingActions();
    static std::string GetCurrnetIcon(); // of the first of them
    static void SendTipMessage();

    const EmployeeActorInfo& Info;
    SceneObject* Transform() const;
    /// Takes the bubble and the tip away; the figure is left to its controller.
    void End();

private:
    void OnArrived();

    Ref<EmployeeActorController> _controller;
    Ref<WorldUIElement> _bubble;
};

} // namespace AppLogic
