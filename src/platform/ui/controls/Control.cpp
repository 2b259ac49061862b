#include "platform/ui/controls/Control.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"

namespace Platform {

void Control::SetInteractable(bool interactable)
{
    if (interactable == _isInteractable)
        return;
    _isInteractable = interactable;
    InteractableChanged();
}

bool Control::TakesInput() const
{
    return IsWorking() && _isInteractable && GroupsTakeInput(Object());
}

bool GroupsTakeInput(const SceneObject& object)
{
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (const UiGroup* group = above->Get<UiGroup>(); group && group->IsSwitchedOn() && !group->TakesInput)
            return false;
    return true;
}

} // namespace Platform
