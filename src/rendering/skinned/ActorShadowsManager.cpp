/*
 * Gathers a flat quad per Show() and turns them into one mesh in Tick(). DirectDrawInit() must run
 * first: it fills coordinates and triangles for the largest number of shadows, and the coordinate
 * count is also the limit in Show(). Tick() empties the vertices for the next frame.
 */
#include "rendering/skinned/ActorShadowsManager.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/SceneObject.h"

#include <array>

namespace Vornet {

using namespace Platform;

namespace {

constexpr float AboveGround = 0.1f;
constexpr std::array<Vec2, 4> Corners{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};
constexpr std::array<uint32_t, 6> CornersOfTriangles{0, 2, 1, 2, 3, 1};

} // namespace

ActorShadowsManager::ActorShadowsManager() = default;
ActorShadowsManager::~ActorShadowsManager() = default;

void ActorShadowsManager::DirectDrawInit()
{
    _vertices.reserve(MostShadows * Corners.size());
    while (_uvs.size() < MostShadows * Corners.size()) {
        for (const uint32_t corner : CornersOfTriangles)
            _triangles.push_back(static_cast<uint32_t>(_uvs.size()) + corner);
        _uvs.insert(_uvs.end(), Corners.begin(), Corners.end());
    }

    _shadowMesh = std::make_unique<Mesh>();
    Object().GetOrAdd<MeshRenderer>().SetSharedMesh(_shadowMesh.get());
}

void ActorShadowsManager::Show(const Vec3& position)
{
    // Beyond the limit a shadow is dropped. Before DirectDrawInit() both are empty, so nothing is
    // gathered either.
    if (_vertices.size() == _uvs.size())
        return;
    for (const Vec2 corner : Corners)
        _vertices.push_back(position + Vec3((corner.x - 0.5f) * Width, AboveGround, (corner.y - 0.5f) * Height));
}

void ActorShadowsManager::Tick()
{
    if (!_shadowMesh)
        return;

    // Four vertices need six indices: three shadows have 12 vertices and use 18.
    const size_t indexCount = _vertices.size() / Corners.size() * CornersOfTriangles.size();
    _shadowMesh->SetGeometry(
        _vertices, std::span(_triangles).first(indexCount), std::span(_uvs).first(_vertices.size()));
    _vertices.clear();
}

} // namespace Vornet
