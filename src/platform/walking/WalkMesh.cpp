#include "platform/walking/WalkMesh.h"

#include "platform/content/ContentValue.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <cstring>

namespace Platform {
namespace {

constexpr int SearchNodes = 1000;
constexpr float HairsBreadth = 0.2f; // covers the height of the baked floor above the real one

const dtQueryFilter Anywhere;

std::unique_ptr<dtNavMeshQuery> MakeQuery(const dtNavMesh& mesh, int nodes)
{
    auto query = std::make_unique<dtNavMeshQuery>();
    if (dtStatusFailed(query->init(&mesh, nodes)))
        throw std::bad_alloc();
    return query;
}

/// Detour trusts the counts in a tile's header.
bool IsWholeTile(std::string_view tile)
{
    dtMeshHeader header;
    if (tile.size() < sizeof header)
        return false;
    std::memcpy(&header, tile.data(), sizeof header);
    const auto bytes = [](int count, size_t each) { return static_cast<uint32_t>(count) * uint64_t{each}; };
    return tile.size()
        == sizeof header + bytes(header.vertCount, sizeof(Vec3)) + bytes(header.polyCount, sizeof(dtPoly))
        + bytes(header.maxLinkCount, sizeof(dtLink)) + bytes(header.detailMeshCount, sizeof(dtPolyDetail))
        + bytes(header.detailVertCount, sizeof(Vec3)) + bytes(header.detailTriCount, 4)
        + bytes(header.bvNodeCount, sizeof(dtBVNode)) + bytes(header.offMeshConCount, sizeof(dtOffMeshConnection));
}

} // namespace

std::vector<std::unique_ptr<Asset>> WalkMesh::Load(const std::string& /*address*/, std::string bytes)
{
    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::make_unique<WalkMesh>(bytes));
    return assets;
}

WalkMesh::WalkMesh(std::string_view tile) : _mesh(std::make_unique<dtNavMesh>())
{
    if (!IsWholeTile(tile))
        throw ContentError("a walk mesh is cut short");

    std::unique_ptr<void, void (*)(void*)> data(dtAlloc(tile.size(), DT_ALLOC_PERM), &dtFree);
    std::memcpy(data.get(), tile.data(), tile.size());
    auto* bytes = static_cast<unsigned char*>(data.get());
    if (dtStatusFailed(_mesh->init(bytes, static_cast<int>(tile.size()), DT_TILE_FREE_DATA)))
        throw ContentError("a walk mesh is of another format");
    std::ignore = data.release();
    _lookup = MakeQuery(*_mesh, 4);
}

WalkMesh::~WalkMesh() = default;

std::optional<WalkLocation> WalkMesh::Nearest(const Vec3& point) const
{
    const auto within = [&](float reach) {
        const Vec3 halfExtents(reach);
        WalkLocation found;
        _lookup->findNearestPoly(&point.x, &halfExtents.x, &Anywhere, &found.Polygon, &found.Position.x);
        return found.Polygon ? std::optional(found) : std::nullopt;
    };
    // Most points lie on the mesh, and a small box spares a look at every polygon around.
    const std::optional<WalkLocation> near = within(HairsBreadth);
    return near && glm::distance(near->Position, point) <= HairsBreadth ? near : within(Reach);
}

WalkSearch::WalkSearch(const WalkMesh& mesh) : _query(MakeQuery(mesh.Detour(), SearchNodes))
{
}

WalkSearch::~WalkSearch() = default;

void WalkSearch::Begin(const WalkLocation& start, const WalkLocation& end)
{
    _start = start;
    _end = end;
    _pathLength = 0;
    if (IsWayStraight()) {
        _path[_pathLength++] = start.Position;
        _path[_pathLength++] = end.Position;
        _status = WalkSearchStatus::Success;
        return;
    }
    const dtStatus status =
        _query->initSlicedFindPath(start.Polygon, end.Polygon, &start.Position.x, &end.Position.x, &Anywhere);
    _status = dtStatusFailed(status) ? WalkSearchStatus::Failure : WalkSearchStatus::InProgress;
}

/// A search goes by the middles of the polygons' edges, and may bend a way that nothing is in.
bool WalkSearch::IsWayStraight() const
{
    std::array<dtPolyRef, 64> crossed;
    dtRaycastHit hit{.path = crossed.data(), .maxPath = crossed.size()};
    const dtStatus status = _query->raycast(_start.Polygon, &_start.Position.x, &_end.Position.x, &Anywhere, 0, &hit);
    return status == DT_SUCCESS && hit.t > 1 && hit.pathCount > 0 && crossed[hit.pathCount - 1] == _end.Polygon;
}

WalkSearchStatus WalkSearch::Advance(int iterations)
{
    if (_status != WalkSearchStatus::InProgress)
        return _status;

    const dtStatus status = _query->updateSlicedFindPath(iterations, nullptr);
    if (dtStatusFailed(status))
        _status = WalkSearchStatus::Failure;
    else if (dtStatusSucceed(status))
        _status = Finish();
    return _status;
}

WalkSearchStatus WalkSearch::Finish()
{
    std::array<dtPolyRef, SearchNodes> corridor;
    int polygons = 0;
    const dtStatus found = _query->finalizeSlicedFindPath(corridor.data(), &polygons, corridor.size());
    if (found != DT_SUCCESS)
        return dtStatusFailed(found) ? WalkSearchStatus::Failure : WalkSearchStatus::Partial;

    const dtStatus straightened = _query->findStraightPath(&_start.Position.x, &_end.Position.x, corridor.data(),
        polygons, &_path[0].x, nullptr, nullptr, &_pathLength, MostPoints);
    return dtStatusFailed(straightened) ? WalkSearchStatus::Failure : WalkSearchStatus::Success;
}

} // namespace Platform
