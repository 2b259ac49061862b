/*
 * Bakes the triangles below each `WalkSurface` of the scenes into a Detour navigation tile and
 * packs its bytes under the address of the surface's mesh. `Bake` collects the corners in world
 * space and hands them, with the settings, to `Cached` as the inputs of the result. The baking
 * itself runs in three stages: voxels narrowed to where a walker fits, polygons around the regions
 * left, and the packed tile. A stage that fails throws through `Require`, which ends that
 * surface's baking.
 */
#include "content/walking/WalkMeshes.h"

#include "content/ContentBuild.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/SceneObject.h"
#include "platform/walking/WalkMesh.h"

#include <DetourAlloc.h>
#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <Recast.h>
#include <fmt/format.h>

#include <cmath>

namespace Content {
namespace {

using namespace Platform;

// Metres
constexpr float CellSize = 0.1f, CellHeight = 0.02f;
constexpr float WalkerRadius = 0.3f, WalkerHeight = 1.8f, HighestStep = 0.12f;
constexpr float SmallestIsland = 12; // square metres; what is smaller lies inside a bus or a counter
constexpr float LevelEnough = 0.9f; // of a face's normal, upwards
constexpr float EdgeErrorInCells = 1.2f;

template <class T> using Owned = std::unique_ptr<T, void (*)(T*)>;

int Cells(float metres, float cell)
{
    // Rounds, since a float quotient can fall just short of a whole number and a plain cast would
    // lose a cell. Walker height gives 1.8 / 0.02 = 90 cells, the step 0.12 / 0.02 = 6, the radius
    // 0.3 / 0.1 = 3.
    return static_cast<int>(std::lround(metres / cell));
}

void Require(bool hasWorked, const char* step)
{
    if (!hasWorked)
        throw ContentError(fmt::format("the walk mesh can't be baked: {}", step));
}

std::vector<unsigned char> AreasOf(std::span<const Vec3> corners, float highestFloor)
{
    std::vector<unsigned char> areas;
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        const Vec3 a = corners[i], b = corners[i + 1], c = corners[i + 2];
        const Vec3 normal = glm::cross(b - a, c - a);
        // Comparing with the scaled length spares normalizing: a face may tilt by about 25
        // degrees. A triangle without area has length 0 and fails the strict comparison. Faces
        // wound clockwise as seen from above point down and are no floor.
        const bool isFloor = normal.y > LevelEnough * glm::length(normal) && std::max({a.y, b.y, c.y}) <= highestFloor;
        // Faces that are no floor stay in the list, as they still have to be rasterized to block
        // the way.
        areas.push_back(isFloor ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    return areas;
}

/// The room in which a walker's middle can be.
Owned<rcCompactHeightfield> OpenGround(rcContext& context, std::span<const Vec3> corners, float highestFloor)
{
    const std::vector<unsigned char> areas = AreasOf(corners, highestFloor);
    // Has to come before `corners[0]` is touched, which needs at least one triangle.
    Require(!areas.empty(), "there is no floor");
    // With the lowest point at 0 the grid starts at -0.999. A floor at 0 is then 49.95 cells up,
    // is rounded to 50 and lands at 0.001.
    Vec3 lowest, highest;
    rcCalcBounds(&corners[0].x, static_cast<int>(corners.size()), &lowest.x, &highest.x);
    // Heights are rounded up to whole cells: a floor at a whole metre shall lie just below a cell's top, not above it.
    lowest.y = std::floor(lowest.y) - 1 + CellHeight / 20;
    int width = 0, depth = 0;
    rcCalcGridSize(&lowest.x, &highest.x, CellSize, &width, &depth);

    const int height = Cells(WalkerHeight, CellHeight), step = Cells(HighestStep, CellHeight);
    const Owned<rcHeightfield> solid(rcAllocHeightfield(), &rcFreeHeightField);
    Require(rcCreateHeightfield(&context, *solid, width, depth, &lowest.x, &highest.x, CellSize, CellHeight)
            && rcRasterizeTriangles(
                &context, &corners[0].x, areas.data(), static_cast<int>(areas.size()), *solid, step),
        "rasterizing");
    // Makes low obstacles of up to 6 cells above a floor walkable, whatever room is over them. The
    // headroom filter must therefore come second, to take out those with less than 90 free cells.
    rcFilterLowHangingWalkableObstacles(&context, step, *solid);
    rcFilterWalkableLowHeightSpans(&context, height, *solid);

    Owned<rcCompactHeightfield> open(rcAllocCompactHeightfield(), &rcFreeCompactHeightfield);
    Require(rcBuildCompactHeightfield(&context, height, step, *solid, *open)
            && rcErodeWalkableArea(&context, Cells(WalkerRadius, CellSize), *open),
        "keeping clear of solids");
    return open;
}

Owned<rcPolyMesh> PolygonsOf(rcContext& context, rcCompactHeightfield& open)
{
    // 12 / (0.1 * 0.1) = 1200 cells. It serves both as the least size of an isolated region and as
    // the size below which regions are merged into neighbours.
    const int island = Cells(SmallestIsland, CellSize * CellSize);
    const Owned<rcContourSet> contours(rcAllocContourSet(), &rcFreeContourSet);
    Owned<rcPolyMesh> polygons(rcAllocPolyMesh(), &rcFreePolyMesh);
    Require(rcBuildDistanceField(&context, open) && rcBuildRegions(&context, open, 0, island, island)
            && rcBuildContours(&context, open, EdgeErrorInCells, /*maxEdgeLen=*/0, *contours)
            && rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons),
        "making polygons");
    // Each step can succeed and still leave nothing, for instance when the only ground was smaller
    // than an island.
    Require(polygons->npolys > 0, "there is no floor");
    return polygons;
}

std::string TileOf(const rcPolyMesh& polygons)
{
    // Detour's default query filter passes over polygons whose flags are 0, so each one needs a
    // bit set.
    const std::vector<unsigned short> walkable(polygons.npolys, 1);
    dtNavMeshCreateParams tile{.verts = polygons.verts,
        .vertCount = polygons.nverts,
        .polys = polygons.polys,
        .polyFlags = walkable.data(),
        .polyAreas = polygons.areas,
        .polyCount = polygons.npolys,
        .nvp = polygons.nvp,
        .walkableHeight = WalkerHeight,
        .walkableRadius = WalkerRadius,
        .walkableClimb = HighestStep,
        .cs = CellSize,
        .ch = CellHeight,
        .buildBvTree = true};
    rcVcopy(tile.bmin, polygons.bmin);
    rcVcopy(tile.bmax, polygons.bmax);

    unsigned char* data = nullptr;
    int size = 0;
    Require(dtCreateNavMeshData(&tile, &data, &size), "packing");
    // Detour allocated the buffer, so `dtFree` must release it, once the returned string has
    // copied the bytes.
    const Owned<void> owner(data, &dtFree);
    return {data, data + size};
}

void CollectTriangles(const SceneObject& object, std::vector<Vec3>& corners)
{
    // Leaves out the whole branch: what hangs below an inactive object is neither floor nor
    // obstacle.
    if (!object.OwnActive())
        return;
    if (const auto* renderer = object.Get<MeshRenderer>(); renderer && renderer->SharedMesh()) {
        const MeshData& mesh = renderer->SharedMesh()->Data();
        // Writes the corners out index by index, so that three in a row form a triangle, as
        // `AreasOf` and the rasterizer expect.
        for (const uint32_t index : mesh.Indices)
            corners.push_back(object.PointToWorld(mesh.Positions[index]));
    }
    for (const SceneObject* child : object.Children())
        CollectTriangles(*child, corners);
}

void Bake(ContentBuild& build, const WalkSurface& surface)
{
    std::vector<Vec3> corners;
    CollectTriangles(surface.Object(), corners);
    const float highestFloor = surface.Object().Position().y + surface.FloorHeight;

    // Holds each setting above besides the corners, so changing one changes the inputs. A change
    // to the baking steps alone doesn't show here unless the heading is changed too.
    std::string inputs = fmt::format("walk mesh 1: {} {} {} {} {} {} {} {} {}\n", CellSize, CellHeight, WalkerRadius,
        WalkerHeight, HighestStep, SmallestIsland, LevelEnough, EdgeErrorInCells, highestFloor);
    inputs.append(reinterpret_cast<const char*>(corners.data()), corners.size() * sizeof(Vec3));
    const std::string& address = surface.Mesh.Address();
    build.Pack(address, std::string(WalkMesh::FileKind),
        build.Cached(address, inputs, [&] { return BakeWalkMesh(corners, highestFloor); }));
}

} // namespace

std::string BakeWalkMesh(std::span<const Vec3> corners, float highestFloor)
{
    rcContext context(false);
    return TileOf(*PolygonsOf(context, *OpenGround(context, corners, highestFloor)));
}

void BuildWalkMeshes(ContentBuild& build)
{
    for (const std::string& scene : build.TreeAddresses("scenes/"))
        if (const SceneObject* tree = build.Tree(scene))
            for (const WalkSurface* surface : tree->AllBelow<WalkSurface>())
                build.Try(scene, [&] { Bake(build, *surface); });
}

} // namespace Content
