/*
 * Pops the bubble up whenever it is enabled, then shakes it at intervals until it is disabled. A
 * click goes to EmployeeManager, which knows whose visit it is.
 */
#include "orders/employees/EmployeeActorBubble.h"

#include "app/App.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void EmployeeActorBubble::Created()
{
    WorldUIElement::Created();
    btnCheck->OnClick([] { App::Instance().EmployeeManager().OpenAndCheckFocusedEmployeeActor(); });
}

void EmployeeActorBubble::Enabled()
{
    WorldUIElement::Enabled();
    // Starts from nothing again, as an earlier run may have been stopped in mid-shake.
    rectBubble->SetLocalScale(Vec3(0));
    rectBubble->SetLocalEuler(Vec3(0));
    const Motion nowAndThen{.Seconds = 0.8f, .Rounds = Motion::Endless, .Rest = 1.2f};
    _bubbleSeq = Sequence()
                     .Then(Scale(*rectBubble, 1.f, {.Seconds = 0.33f, .Easing = Ease::OutBack}))
                     .Then(ShakeRotation(*rectBubble, {.Strength = {0, 0, 8}}, nowAndThen));
}

void EmployeeActorBubble::Disabled()
{
    WorldUIElement::Disabled();
    // The shaking has no end of its own.
    _bubbleSeq.Stop();
}

} // namespace AppLogic
