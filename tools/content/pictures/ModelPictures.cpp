/*
 * Makes pictures of models and props as album files ask for them. An album's settings and
 * addresses are read first, then every address is resolved to one mesh, and the pictures go to
 * PackOntoSheets together, with the drawing itself left to a callback that runs Photograph.
 */
#include "content/pictures/ModelPictures.h"

#include "content/ContentBuild.h"
#include "content/models/ModelLibrary.h"
#include "content/pictures/Photograph.h"
#include "platform/content/ReadContent.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/SceneObject.h"

namespace Content {
namespace {

using namespace Platform;

struct Album {
    Shot View;
    OrderedMap<std::string, std::string> Pictures; // name to the address of a model or a prop

    template <class F> void Fields(F& f)
    {
        // Reads the shot's fields from the same level as "Pictures", not from an object of their
        // own.
        View.Fields(f);
        FIELDS(f, Pictures);
    }
};

// Merges the meshes below a prop into one in world space. Positions, normals and colours share one
// index, so each mesh must bring equally many of them.
MeshData JoinedMeshesOf(const SceneObject& prop)
{
    MeshData joined;
    for (const MeshRenderer* renderer : prop.AllBelow<MeshRenderer>()) {
        if (!renderer->SharedMesh())
            continue;
        const MeshData& mesh = renderer->SharedMesh()->Data();
        const Mat4 toWorld = renderer->MeshToWorld();
        // The offset is the number of positions so far, so indices must go in before this mesh's
        // own positions. After a mesh of 8 vertices, index 0 becomes 8.
        for (const uint32_t index : mesh.Indices)
            joined.Indices.push_back(static_cast<uint32_t>(joined.Positions.size()) + index);
        for (const Vec3& position : mesh.Positions)
            joined.Positions.emplace_back(toWorld * Vec4(position, 1));
        for (const Vec3& normal : mesh.Normals)
            joined.Normals.push_back(renderer->Object().Rotation() * normal);
        joined.Colours.insert(joined.Colours.end(), mesh.Colours.begin(), mesh.Colours.end());
    }
    return joined;
}

MeshData MeshAt(const std::string& address, ContentBuild& build)
{
    MeshData mesh;
    if (address.starts_with("models/")) {
        const ModelLibrary library([&](const std::string& name) { return build.File(name).Read(); });
        mesh = library.MeshOf(library.Read(address), Detail::Near);
    } else if (const SceneObject* prop = build.Tree(address)) {
        mesh = JoinedMeshesOf(*prop);
    }
    // An address without a tree, or a prop without meshes, leaves the mesh empty and ends up here.
    if (mesh.Indices.empty())
        throw std::runtime_error("there is nothing to see at \"" + address + "\"");
    return mesh;
}

void BuildAlbum(ContentBuild& build, const SourceFile& file)
{
    const std::string text = file.Read();
    Album album;
    ReadContent(ContentText(file.Name, text).Root(), album);
    const Shot shot = album.View;
    if (std::min(shot.Size.x, shot.Size.y) < 16 || std::max(shot.Size.x, shot.Size.y) > 1024)
        throw std::runtime_error("needs a Size from 16 to 1024");

    std::vector<SheetPicture> pictures;
    for (const auto& [name, address] : album.Pictures) {
        // Shared with the Draw callback below, which needs the mesh after this pass of the loop is
        // over.
        const auto mesh = std::make_shared<const MeshData>(MeshAt(address, build));
        // Inputs covers the mesh's contents and the whole album text, so editing one entry changes
        // the inputs of all pictures in that album.
        pictures.push_back({.Address = file.Address + "/" + name,
            .Size = shot.Size,
            .Drawn = shot.Size,
            .Inputs = fmt::format("photograph 1 {} {}", std::hash<std::string>()(mesh->Pack()), text),
            .Draw = [mesh, shot] { return Photograph(*mesh, shot); }});
    }
    PackOntoSheets(build, pictures);
}

} // namespace

void BuildModelPictures(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("pictures", ".json"))
        build.Try(file.Name, [&] { BuildAlbum(build, file); });
}

} // namespace Content
