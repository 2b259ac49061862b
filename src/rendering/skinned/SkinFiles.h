#pragma once

#include "platform/core/Fields.h"
#include "rendering/skinned/SkeletonAsset.h"

/// The form in which bundles hold skeletons and characters.
namespace Vornet::SkinFiles {

inline constexpr auto SkeletonExtension = "skeleton";
inline constexpr auto CharacterExtension = "character";

/// Loads as a `SkeletalMeshAsset` followed by its meshes.
struct Character {
    std::string SkeletonAddress;
    std::string MaterialAddress;
    std::vector<RigidTransform> Bindposes;
    std::vector<std::string> PackedMeshes; // the nearest first
    Platform::Vec2 MinMaxVertexPosBounds{-1, 1};

    template <class F> void Fields(F& f)
    {
        FIELDS(f, SkeletonAddress, MaterialAddress, Bindposes, PackedMeshes, MinMaxVertexPosBounds);
    }
};

std::string Pack(const SkeletonAsset& skeleton);
std::string Pack(const Character& character);

// These throw when the bytes are damaged.
std::vector<std::unique_ptr<Platform::Asset>> LoadSkeleton(const std::string& address, std::string bytes);
std::vector<std::unique_ptr<Platform::Asset>> LoadCharacter(const std::string& address, std::string bytes);

} // namespace Vornet::SkinFiles
