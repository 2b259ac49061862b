#pragma once

#include "platform/core/Math.h"
#include "ui/pages/UIObject.h"
#include "ui/pages/UIPageId.h"

namespace Vornet {

/// Base of the bubbles that float over the map. They come from a pool: remember one as a `Ref`.
class WorldUIElement : public UIObject {
public:
    WorldUIId ID() const { return _id; }

    /// Without a target the bubble stays where it is.
    void Init(WorldUIId id, Platform::SceneObject* followTarget, Platform::Vec3 offset);

protected:
    void Update() override { UpdatePosition(); }
    virtual void UpdatePosition();

    /// For bubbles that would cover people in a close-up: from the usual view on, only the map grows.
    static float ScaleInCloseUps();

    void CloseSelf(); // with its animation

private:
    WorldUIId _id{};
    Platform::Ref<Platform::SceneObject> _transFollowTarget;
    Platform::Vec3 _offset{0};
};

} // namespace Vornet
