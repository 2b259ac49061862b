#include "content/models/Models.h"

#include "content/ContentBuild.h"
#include "content/models/ModelLibrary.h"
#include "content/models/Rig.h"
#include "rendering/skinned/SkinFiles.h"

#include <algorithm>
#include <array>

namespace Content {

using namespace Platform;
using namespace Vornet;

namespace {

constexpr auto CharacterMaterial = "materials/skinned-actor";

/// No pose takes a vertex farther from the feet than this many times the farthest one of the standing figure.
constexpr float ReachOfPoses = 1.5f;

/// What `StaticMeshGroup` draws, from afar with a coarser copy.
constexpr std::array StaticModels{"models/bay/", "models/facilities/", "models/furnishings/", "models/furniture/",
    "models/rooms/", "models/scenery/"};
/// The copy takes memory, so it has to save triangles.
constexpr float WorthwhileShare = 0.8f;

Rig ReadRig(const SourceFile& file)
{
    return Rig(ContentText(file.Name, file.Read()).Root());
}

std::string PackSkeleton(const Rig& rig)
{
    SkeletonAsset skeleton;
    rig.BakeInto(skeleton);
    return SkinFiles::Pack(skeleton);
}

std::string PackCharacter(const ModelLibrary& library, const Model& model, const Rig& rig)
{
    SkinFiles::Character character{model.Skeleton, CharacterMaterial, rig.Bindposes()};
    float reach = 1;
    for (const Detail detail : {Detail::Near, Detail::Far}) {
        const MeshData mesh =
            library.MeshOf(model, detail, [&](const std::string& bone) { return rig.BoneIndexOf(bone); });
        for (const Vec3& position : mesh.Positions)
            reach = std::max(reach, glm::length(position) * ReachOfPoses);
        character.PackedMeshes.push_back(mesh.Pack());
    }
    character.MinMaxVertexPosBounds = {-reach, reach};
    return SkinFiles::Pack(character);
}

void BuildModel(ContentBuild& build, const ModelLibrary& library, const SourceFile& file)
{
    if (ContentText(file.Name, file.Read()).Root().Member("bones").IsGiven()) {
        build.Pack(file.Address, SkinFiles::SkeletonExtension, PackSkeleton(ReadRig(file)));
        return;
    }

    const Model model = library.Read(file.Address);
    if (model.Skeleton.empty()) {
        const MeshData near = library.MeshOf(model, Detail::Near);
        build.Pack(file.Address, "mesh", near.Pack());
        if (!std::ranges::any_of(StaticModels, [&](auto folder) { return file.Address.starts_with(folder); }))
            return;
        const MeshData far = library.MeshOf(model, Detail::Far);
        if (far.Indices.size() < near.Indices.size() * WorthwhileShare)
            build.Pack(file.Address + "_Lod", "mesh", far.Pack());
        return;
    }
    const Rig rig = ReadRig(build.File(model.Skeleton + ".json"));
    build.Pack(file.Address, SkinFiles::CharacterExtension, PackCharacter(library, model, rig));
}

} // namespace

void BuildModels(ContentBuild& build)
{
    const ModelLibrary library([&](const std::string& name) { return build.File(name).Read(); });
    for (const SourceFile& file : build.Files("models", ".json")) {
        if (file.Address != ModelLibrary::PaletteAddress)
            build.Try(file.Name, [&] { BuildModel(build, library, file); });
    }
}

} // namespace Content
