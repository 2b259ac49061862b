#include "platform/graphics/GraphicsTypes.h"

#include "platform/content/Types.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/scene/BoxShape.h"
#include "platform/ui/pictures/Sprite.h"

namespace Platform {
namespace {

std::vector<std::unique_ptr<Asset>> LoadMesh(const std::string&, std::string bytes)
{
    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::make_unique<Mesh>(MeshData::Unpack(bytes)));
    return assets;
}

} // namespace

void RegisterGraphicsTypes(Types& types)
{
    types.Add<Camera, VirtualCamera, GroundBounds, TouchController>();
    types.Add<Material, MeshRenderer, WorldEffect>();
    types.AddFileKind("mesh", &LoadMesh);
}

} // namespace Platform
