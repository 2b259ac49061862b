#include "ui/pages/WorldUIElement.h"

#include "platform/scene/SceneObject.h"
#include "ui/pages/UIManager.h"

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

void WorldUIElement::CloseSelf()
{
    UIManager::Instance().CloseWorldUI(*this);
}

} // namespace Vornet
