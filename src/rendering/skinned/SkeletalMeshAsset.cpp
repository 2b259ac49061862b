/*
 * Chooses between the two linked base materials by whether the character is drawn with GPU
 * instancing.
 */
#include "rendering/skinned/SkeletalMeshAsset.h"

#include "platform/graphics/Material.h"

namespace Vornet {

Platform::Material* SkeletalMeshAsset::BaseMaterial(bool useGpuInstancing) const
{
    return (useGpuInstancing ? Material_GpuInstancing : Material_SrpBatcher).Get();
}

} // namespace Vornet
