#include "crowd/actor/Luggage.h"

#include "platform/scene/SceneObject.h"

namespace AppLogic {

void Luggage::Init(SceneObject& parent)
{
    Object().SetParent(&parent, Keep::Local);
    ApplyInSlotConfig();
}

void Luggage::ApplyInSlotConfig()
{
    Object().SetLocalPosition(Vec3(0));
    Object().SetLocalRotation({1, 0, 0, 0});
    Root->SetLocalPosition(Vec3(0));
    Root->SetLocalRotation(LocalRotInSlot);
}

} // namespace AppLogic
