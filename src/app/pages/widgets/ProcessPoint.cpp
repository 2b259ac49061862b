/*
 * Switches a dot's two images on or off, either at once or in the middle of a pulse that grows the
 * dot and shrinks it back.
 */
#include "app/pages/widgets/ProcessPoint.h"

#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void ProcessPoint::SetState(bool isActive, bool isMax, bool needAnim)
{
    _pulse.Stop(); // it would show the state that it began with
    // A pulse stopped partway may leave the dot enlarged, so the scale is reset before either path
    // goes on.
    Object().SetLocalScale(Vec3(1));
    if (!needAnim)
        return Show(isActive, isMax);

    constexpr float Largest = 1.8f;
    _pulse = Sequence()
                 .Then(Scale(Object(), 1, Largest, {.Seconds = 0.5f, .Easing = Ease::OutQuart}))
                 .Call([=, this] { Show(isActive, isMax); })
                 .Then(Scale(Object(), Largest, 1, {.Seconds = 0.5f, .Easing = Ease::InQuart}));
}

void ProcessPoint::Show(bool isActive, bool isMax)
{
    _imgActiveState->SetActive(isActive);
    _imgMaxState->SetActive(isMax);
}

} // namespace AppLogic
