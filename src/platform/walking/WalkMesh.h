#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;

namespace Platform {

/// A point on a walk mesh.
struct WalkLocation {
    uint32_t Polygon = 0;
    Vec3 Position{0};
};

/// The ground that people can walk on, as the content build baked it.
class WalkMesh final : public Asset {
public:
    static constexpr std::string_view FileKind = "walk";
    static constexpr float Reach = 5; // how far from the mesh, along each axis, a point is still mapped onto it

    static std::vector<std::unique_ptr<Asset>> Load(const std::string& address, std::string bytes);

    explicit WalkMesh(std::string_view tile); // throws when it is damaged
    ~WalkMesh() override;

    std::optional<WalkLocation> Nearest(const Vec3& point) const;

    dtNavMesh& Detour() const { return *_mesh; }

private:
    std::unique_ptr<dtNavMesh> _mesh;
    std::unique_ptr<dtNavMeshQuery> _lookup;
};

enum class WalkSearchStatus {
    InProgress,
    Success,
    Partial, // the end can't be reached, or the search ran out of nodes
    Failure,
};

/// One path search, which can be spread over frames and used again. It must not be used once its mesh has gone.
class WalkSearch {
public:
    static constexpr int MostPoints = 100;

    explicit WalkSearch(const WalkMesh& mesh);
    ~WalkSearch();

    void Begin(const WalkLocation& start, const WalkLocation& end);
    WalkSearchStatus Advance(int iterations);

    /// After a success: the corners of the way, both ends included.
    std::span<const Vec3> Path() const { return std::span(_path).first(_pathLength); }

private:
    bool IsWayStraight() const;
    WalkSearchStatus Finish();

    std::unique_ptr<dtNavMeshQuery> _query;
    WalkLocation _start, _end;
    WalkSearchStatus _status = WalkSearchStatus::Failure;
    std::array<Vec3, MostPoints> _path;
    int _pathLength = 0;
};

/// Marks the ground of a map. The content build bakes the active mesh renderers below this object into the walk mesh
/// at the given address: their level faces up to `FloorHeight` above the object are floor, all else stands in the way.
class WalkSurface final : public Component {
public:
    AssetLink<WalkMesh> Mesh;
    float FloorHeight = 0.15f;

    template <class F> void Fields(F& f) { FIELDS(f, Mesh, FloorHeight); }
};

} // namespace Platform
