/*
 * Plays quads from a shared atlas as one merged mesh. Books register when enabled and unregister
 * when disabled, and either marks the manager dirty. Its LateUpdate() advances the clock, picks
 * the cells and refreshes texture coordinates, while positions and triangles are merged again only
 * when dirty. Coordinates and vertices are both gathered in the order of _books, which keeps them
 * matched.
 */
#include "rendering/effects/FlipBook.h"

#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/host/Clock.h"

#include <cmath>
#include <utility>

namespace Vornet {

using namespace Platform;

namespace {

// A mesh with another vertex count than the square is refused, because RefreshMesh() writes four
// coordinates per book.
const MeshData& QuadOf(const FlipBook& book, const MeshData& square)
{
    const MeshRenderer* renderer = book.Object().Get<MeshRenderer>();
    const Mesh* mesh = renderer ? renderer->SharedMesh() : nullptr;
    return mesh && mesh->Data().Positions.size() == square.Positions.size() ? mesh->Data() : square;
}

} // namespace

void FlipBook::Created()
{
    // The manager draws the quad; the renderer only keeps its mesh for QuadOf().
    if (MeshRenderer* renderer = Object().Get<MeshRenderer>())
        renderer->SwitchOn(false);
}

void FlipBook::Enabled()
{
    flipBookInfo.curIndex = flipBookInfo.startIndex;
    _manager = Host::Current().Scenes().First<FlipBookManager>(); // one made here would have no atlas
    if (_manager)
        _flipBookIndex = _manager->Register(*this);
}

void FlipBook::Disabled()
{
    if (_manager)
        _manager->Unregister(std::exchange(_flipBookIndex, -1));
}

FlipBookManager::FlipBookManager() = default;
FlipBookManager::~FlipBookManager() = default;

int FlipBookManager::Register(FlipBook& book)
{
    _books[_nextIndex] = &book;
    _isDirty = true;
    // Numbers only count up, also across UnregisterAll(), so an old index can't remove a newer
    // book.
    return _nextIndex++;
}

void FlipBookManager::Unregister(int index)
{
    _books.Remove(index);
    _isDirty = true;
}

void FlipBookManager::UnregisterAll()
{
    if (FlipBookManager* manager = Host::Current().Scenes().First<FlipBookManager>()) {
        manager->_books = {};
        manager->_isDirty = true;
        manager->RefreshMesh();
    }
}

void FlipBookManager::LateUpdate()
{
    // A dirty manager goes on even without books, which empties the mesh after the last one
    // leaves. While hidden and not dirty, the clock stands still.
    if (!_isDirty && (_books.empty() || !_isVisible))
        return;
    // AdvanceCells() stands first so that the clock also runs in dirty frames.
    if (AdvanceCells() || _isDirty)
        RefreshMesh();
}

bool FlipBookManager::AdvanceCells()
{
    _timeElapsed += FrameTime().Scaled * playSpeed;
    if (_timeElapsed <= 1)
        return false;

    bool hasChanged = false;
    for (const auto& [index, book] : _books) {
        FlipBookInfo& info = book->flipBookInfo;
        // With start 4, three frames and 7.5 elapsed, the remainder 1.5 gives cell 5. The lower
        // bound of 1 keeps fmod from dividing by zero.
        const int cell = info.startIndex + static_cast<int>(std::fmod(_timeElapsed, std::max(info.frameCount, 1)));
        hasChanged |= std::exchange(info.curIndex, cell) != cell;
    }
    return hasChanged;
}

void FlipBookManager::Init()
{
    _mesh = std::make_unique<Mesh>();
    MeshRenderer& renderer = Object().GetOrAdd<MeshRenderer>();
    renderer.SetSharedMesh(_mesh.get());
    renderer.WatchVisibility([self = Link<FlipBookManager>(*this)](bool isVisible) {
        if (self)
            self->_isVisible = isVisible;
    });
}

void FlipBookManager::RefreshMesh()
{
    if (!_mesh)
        Init();

    const glm::ivec2 cells = glm::max(glm::ivec2(col, row), 1);
    _uvs.clear();
    for (const auto& [index, book] : _books) {
        const int cell = book->flipBookInfo.curIndex;
        // Cells count from the top but v rises from the bottom: with 4 columns and 2 rows, cell 5
        // starts at (1, 0), so u runs from 0.25 to 0.5 and v from 0 to 0.5.
        const Vec2 bottomLeft(cell % cells.x, cells.y - 1 - cell / cells.x);
        for (const Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)})
            _uvs.push_back((bottomLeft + corner) / Vec2(cells));
    }

    if (std::exchange(_isDirty, false))
        MergeGeometry();
    else
        _mesh->SetUvs(_uvs);
}

void FlipBookManager::MergeGeometry()
{
    const MeshData square = MeshData::Quad();
    std::vector<Vec3> vertices;
    std::vector<uint32_t> triangles;
    for (const auto& [index, book] : _books) {
        const MeshData& quad = QuadOf(*book, square);
        // Indices are shifted before the positions are added, while the vertex count is still this
        // quad's first vertex: 4 for the second book.
        for (const uint32_t corner : quad.Indices)
            triangles.push_back(static_cast<uint32_t>(vertices.size()) + corner);
        // Converted to the manager's space, since its renderer draws the result.
        for (const Vec3& position : quad.Positions)
            vertices.push_back(Object().PointToLocal(book->Object().PointToWorld(position)));
    }
    _mesh->SetGeometry(vertices, triangles, _uvs);
}

} // namespace Vornet
