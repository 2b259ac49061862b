#include "platform/ui/controls/Finger.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/PointerRouter.h"

#include <algorithm>

namespace Platform {

namespace {

constexpr int FingerId = 99;

void CollectBelow(const SceneObject& root, std::string_view path, std::vector<SceneObject*>& found)
{
    const size_t slash = path.find('/');
    for (SceneObject* object : root.AllBelowNamed(path.substr(0, slash))) {
        if (!object->IsActive())
            continue;
        if (slash != path.npos)
            CollectBelow(*object, path.substr(slash + 1), found);
        else if (!std::ranges::count(found, object)) // canvases lie within each other
            found.push_back(object);
    }
}

} // namespace

std::vector<SceneObject*> Finger::FindAll(std::string_view path)
{
    std::vector<SceneObject*> found;
    for (const Canvas* canvas : UiSystem::Get().Canvases())
        CollectBelow(canvas->Object(), path, found);
    return found;
}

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
