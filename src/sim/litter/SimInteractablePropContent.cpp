/*
 * Hands out the spots for litter so that no two pieces share one, as long as each taken spot is
 * returned once.
 */
#include "sim/litter/SimInteractablePropContent.h"

#include "framework/utility/ListExtensions.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

const std::vector<SceneObject*>& SimInteractablePropContent::Spots() const
{
    return _garbageRootTransform->Children();
}

void SimInteractablePropContent::Init()
{
    // A copy, so taking spots from it leaves the children that Spots() gives untouched.
    _remainGarbageTransform = Spots();
}

SceneObject* SimInteractablePropContent::GetRandomRemainTransform()
{
    if (_remainGarbageTransform.empty())
        return nullptr;
    SceneObject* spot = RandomElement(_remainGarbageTransform);
    RemoveFast(_remainGarbageTransform, spot);
    return spot;
}

SceneObject& SimInteractablePropContent::GetRandomTransform() const
{
    return *RandomElement(Spots());
}

} // namespace AppLogic
