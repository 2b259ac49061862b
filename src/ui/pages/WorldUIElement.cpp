/*
 * Keeps a bubble at its target's position plus an offset, once in `Init` and then at each update.
 */
#include "ui/pages/WorldUIElement.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace Vornet {

void WorldUIElement::Init(WorldUIId id, Platform::SceneObject* followTarget, Platform::Vec3 offset)
{
    _id = id;
    _transFollowTarget = followTarget;
    _offset = offset;
    UpdatePosition();
}

void WorldUIElement::UpdatePosition()
{
    if (const Platform::SceneObject* target = _transFollowTarget.Get())
        Object().SetPosition(target->Position() + _offset);
}

float WorldUIElement::ScaleInCloseUps()
{
    constexpr float usualView = 16;
    const Platform::Camera* camera = Platform::Camera::Main();
    // A view size of 8 gives 0.5, while 16 and 24 both give 1. Without a main camera the scale is
    // 1 too.
    return camera ? std::min(1.0f, camera->Lens.OrthographicSize / usualView) : 1;
}

void WorldUIElement::CloseSelf()
{
    UIManager::Instance().CloseWorldUI(*this);
}

} // namespace Vornet
