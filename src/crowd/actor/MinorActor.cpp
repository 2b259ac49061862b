/*
 * Loops a chosen clip on the skinned mesh of the same object, and does nothing if there is no
 * mesh.
 */
#include "crowd/actor/MinorActor.h"

#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/SkeletonAsset.h"

namespace AppLogic {

void MinorActor::Started()
{
    const auto* skin = Object().Get<FastSkinMesh>();
    // The skeleton is initialised with async off and ahead of Play, which may follow directly. One
    // that is already initialised is left alone.
    if (SkeletonAsset* skeleton = skin ? skin->Skeleton() : nullptr; skeleton && !skeleton->IsInit())
        Start(skeleton->Init(/*reset=*/false, /*async=*/false));
    if (IsPlayOnStart)
        Play();
}

void MinorActor::Play()
{
    if (const auto* skin = Object().Get<FastSkinMesh>())
        skin->Handle.PlayAnim(AnimIndexWantToPlay, {.Loop = true, .TransitionTime = 0.3f});
}

void MinorActor::Stop()
{
    if (const auto* skin = Object().Get<FastSkinMesh>())
        skin->Handle.StopAnim();
}

} // namespace AppLogic
