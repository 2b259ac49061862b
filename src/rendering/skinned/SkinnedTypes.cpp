/*
 * Makes this folder's components and file kinds known to the platform's type registry.
 */
#include "rendering/skinned/SkinnedTypes.h"

#include "platform/content/Types.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/FastSkinMeshTrack.h"
#include "rendering/skinned/SkinFiles.h"

namespace Vornet {

void RegisterSkinnedTypes(Platform::Types& types)
{
    types.Add<ActorShadowsManager, FastSkinMesh, FastSkinMeshTrack>();
    // The extension selects the loader, so it must match the one that bundles were written with.
    types.AddFileKind(SkinFiles::SkeletonExtension, &SkinFiles::LoadSkeleton);
    types.AddFileKind(SkinFiles::CharacterExtension, &SkinFiles::LoadCharacter);
}

} // namespace Vornet
