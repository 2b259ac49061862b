/*
 * Turns skeletons and characters into bytes and back. `Packer` and `Unpacker` walk the same
 * `Fields` lists, so the order of the fields there is the file format, and changing it makes
 * existing files unreadable. The load functions check what they have read and hand back assets
 * that the caller owns.
 */
#include "rendering/skinned/SkinFiles.h"

#include "platform/core/Fields.h"
#include "platform/graphics/Mesh.h"
#include "rendering/skinned/SkeletalMeshAsset.h"

#include <cstring>
#include <stdexcept>

namespace Vornet::SkinFiles {

using namespace Platform;

namespace {

// Plain values are kept as they lie in memory, lists as their length and then their items.

struct Packer {
    std::string Bytes;

    template <class T> void operator()(const char* name, const T& value)
    {
        // This test comes first, so a type with fields goes field by field even if it could be
        // copied whole. A string counts as a list: "abc" takes 4 bytes of length and 3 of text.
        if constexpr (HasFields<T>) {
            ReadFields(value, *this);
        } else if constexpr (std::is_trivially_copyable_v<T>) {
            Bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
        } else {
            (*this)(name, static_cast<uint32_t>(value.size()));
            for (const auto& item : value)
                (*this)(name, item);
        }
    }
};

// Holds only a reference and a view, so the address and the bytes must outlive it. Reading takes
// bytes off the front of the view.
struct Unpacker {
    const std::string& Address;
    std::string_view Bytes;

    void Require(bool isSound, std::string_view field) const
    {
        if (!isSound)
            throw std::runtime_error(Address + " is damaged at " + std::string(field));
    }

    template <class T> void operator()(const char* name, T& value)
    {
        if constexpr (HasFields<T>) {
            value.Fields(*this);
        } else if constexpr (std::is_trivially_copyable_v<T>) {
            Require(Bytes.size() >= sizeof value, name);
            std::memcpy(&value, Bytes.data(), sizeof value);
            Bytes.remove_prefix(sizeof value);
        } else {
            uint32_t count = 0;
            (*this)(name, count);
            // An item takes at least one byte, so a count above the bytes left must be wrong.
            // Checking it here keeps a damaged length from making `resize` ask for gigabytes.
            Require(count <= Bytes.size(), name);
            value.resize(count);
            for (auto& item : value)
                (*this)(name, item);
        }
    }
};

template <class T> std::string PackFields(const T& value)
{
    Packer packer;
    ReadFields(value, packer);
    // A member isn't moved out by a plain return, hence the explicit move.
    return std::move(packer.Bytes);
}

} // namespace

std::string Pack(const SkeletonAsset& skeleton)
{
    return PackFields(skeleton);
}

std::string Pack(const Character& character)
{
    return PackFields(character);
}

std::vector<std::unique_ptr<Asset>> LoadSkeleton(const std::string& address, std::string bytes)
{
    auto skeleton = std::make_unique<SkeletonAsset>();
    Unpacker unpacker{address, bytes};
    skeleton->Fields(unpacker);
    // The exported bones lie frame by frame, so 30 frames of 2 bones need exactly 60 entries. An
    // error names the clip.
    for (const AnimClipData& clip : skeleton->AnimClipDataList) {
        unpacker.Require(clip.FrameCount > 0 && clip.FrameInterval > 0
                && clip.ExportBoneData.size() == clip.FrameCount * skeleton->ExportBoneList.size(),
            clip.Name);
    }

    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::move(skeleton));
    return assets;
}

std::vector<std::unique_ptr<Asset>> LoadCharacter(const std::string& address, std::string bytes)
{
    Character file;
    Unpacker unpacker{address, bytes};
    file.Fields(unpacker);
    // `ClampLod` needs at least one level, since its upper limit would otherwise be -1.
    unpacker.Require(!file.PackedMeshes.empty(), "PackedMeshes");

    std::vector<std::unique_ptr<Asset>> assets;
    // The reference stays good while the list grows, as the list holds pointers.
    auto& character = static_cast<SkeletalMeshAsset&>(*assets.emplace_back(std::make_unique<SkeletalMeshAsset>()));
    character.Skeleton = AssetLink<SkeletonAsset>(file.SkeletonAddress);
    character.Material_SrpBatcher = character.Material_GpuInstancing = AssetLink<Material>(file.MaterialAddress);
    character.MinMaxVertexPosBounds = file.MinMaxVertexPosBounds;
    for (const std::string& packed : file.PackedMeshes) {
        auto mesh = std::make_unique<Mesh>(MeshData::Unpack(packed));
        // The link is made while `mesh` still owns the object; moving the pointer afterwards
        // leaves the object where it is.
        character.BakeMeshInfoList.push_back({*mesh, file.Bindposes});
        assets.push_back(std::move(mesh));
    }
    return assets;
}

} // namespace Vornet::SkinFiles
