#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

namespace Vornet {

inline void SetLocalPositionY(Platform::SceneObject& object, float newValue)
{
    const Platform::Vec3 position = object.LocalPosition();
    object.SetLocalPosition({position.x, newValue, position.z});
}

/// Whether a `T` sits on the same object.
template <class T> bool HasComponent(const Platform::Component& component)
{
    return component.Object().Get<T>() != nullptr;
}

} // namespace Vornet
