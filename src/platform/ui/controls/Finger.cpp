#include "platform/ui/controls/Finger.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/PointerRouter.h"

namespace Platform {

namespace {

constexpr int FingerId = 99;

} // namespace

bool Finger::Press(SceneObject& control)
{
    UiSystem::Get().LayOut();
    const UiRect* rect = control.Get<UiRect>();
    const Rect area = rect ? rect->ScreenRect() : Rect{};

    // The middle first; a backdrop is only free beside its panel.
    for (const float y : {0.5f, 0.75f, 0.25f, 0.9f, 0.1f}) {
        for (const float x : {0.5f, 0.25f, 0.75f}) {
            const Vec2 pixel = glm::mix(area.Min, area.Max, Vec2(x, y));
            if (PointerRouter::ListenerAt(pixel) == &control) {
                TapAt(pixel);
                return true;
            }
        }
    }
    return false;
}

void Finger::TapAt(Vec2 pixel)
{
    for (const PointerAction action : {PointerAction::Down, PointerAction::Up})
        UiSystem::Get().Pointers().Handle({action, pixel, FingerId});
}

} // namespace Platform
