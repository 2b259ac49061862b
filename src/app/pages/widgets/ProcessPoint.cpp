#include "app/pages/widgets/ProcessPoint.h"

#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void ProcessPoint::SetState(bool isActive, bool isMax, bool needAnim)
{
    if (!needAnim) {
        _imgActiveState->SetActive(isActive);
        _imgMaxState->SetActive(isMax);
        return;
    }

    constexpr float Largest = 1.8f;
    Sequence()
        .Then(Scale(Object(), 1, Largest, {.Seconds = 0.5f, .Easing = Ease::OutQuart}))
        .Call([=, this] { SetState(isActive, isMax, /*needAnim=*/false); })
        .Then(Scale(Object(), Largest, 1, {.Seconds = 0.5f, .Easing = Ease::InQuart}))
        .For(*this);
}

} // namespace AppLogic
