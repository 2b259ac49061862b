/*
 * Registers the graphics components and the loaders for mesh and texture files. Each loader takes
 * a file's bytes and returns the finished assets in a list, here always a single one.
 */
#include "platform/graphics/GraphicsTypes.h"

#include "platform/content/Types.h"
#include "platform/core/Numbers.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/WorldEffect.h"

#include <algorithm>
#include <cmath>

namespace Platform {
namespace {

std::vector<std::unique_ptr<Asset>> LoadMesh(const std::string&, std::string bytes)
{
    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::make_unique<Mesh>(MeshData::Unpack(bytes)));
    return assets;
}

/// A square of bare texels.
template <TextureFormat Format, int BytesPerTexel>
std::vector<std::unique_ptr<Asset>> LoadSquare(const std::string& address, std::string bytes)
{
    // The file has no header, so the side follows from its length: 16,384 bytes at 4 per texel are
    // 4,096 texels, a side of 64.
    const int side = Truncate(std::sqrt(static_cast<double>(bytes.size()) / BytesPerTexel));
    // Multiplying back finds lengths that are no square: 10 bytes at 1 per texel give a side of 3,
    // and 9 isn't 10.
    if (bytes.empty() || side * side * BytesPerTexel != std::ssize(bytes))
        throw ContentError(address + ": the texture is damaged");

    auto texture = std::make_unique<Texture>(side, side, Format);
    std::ranges::copy(bytes, texture->Pixels().begin());
    // Uploading comes after the copy, as it is the filled pixels that have to be sent.
    texture->Upload();
    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::move(texture));
    return assets;
}

} // namespace

void RegisterGraphicsTypes(Types& types)
{
    types.Add<Camera, VirtualCamera, GroundBounds, TouchController>();
    types.Add<Material, MeshRenderer, WorldEffect>();
    types.AddFileKind("mesh", &LoadMesh);
    types.AddFileKind("mask", &LoadSquare<TextureFormat::R8, 1>);
    types.AddFileKind("colours", &LoadSquare<TextureFormat::Rgba8, 4>);
}

} // namespace Platform
