/*
 * Poses a bag for a socket or for a path, using the object's transform together with that of its
 * Root.
 */
#include "crowd/actor/Luggage.h"

#include "crowd/actor/CrowdActor.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void Luggage::Init(SceneObject& parent)
{
    // A bag in a socket is no longer waited for, so its owner mark goes.
    _ownerActor.Reset();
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

void Luggage::ApplyInPathConfig()
{
    // Unlike in a slot, this rotation is not local, and the object's position is left alone.
    Object().SetRotation({1, 0, 0, 0});
    Root->SetLocalPosition(LocalPosInPath);
    Root->SetLocalRotation(LocalRotInPath);
}

CrowdActor* Luggage::OwnerActor() const
{
    return _ownerActor.Get();
}

void Luggage::MarkOwner(CrowdActor& actor)
{
    _ownerActor = actor;
}

} // namespace AppLogic
