#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <vector>

namespace AppLogic {

/// The spots of a map at which litter may lie.
class SimInteractablePropContent final : public Component {
public:
    Link<SceneObject> GarbagePrefabRootTransform; // the pieces hang below it

    template <class F> void Fields(F& f) { FIELDS(f, _garbageRootTransform, GarbagePrefabRootTransform); }

    const std::vector<SceneObject*>& Spots() const;

    void Init(); // all are free
    SceneObject* GetRandomRemainTransform(); // takes a free one, if there is any
    SceneObject& GetRandomTransform() const;
    void ReturnTransform(SceneObject& spot) { _remainGarbageTransform.push_back(&spot); }

private:
    Link<SceneObject> _garbageRootTransform;
    std::vector<SceneObject*> _remainGarbageTransform;
};

} // namespace AppLogic
