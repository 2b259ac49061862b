#pragma once

#include "framework/utility/Singleton.h"
#include "platform/core/OrderedMap.h"

#include <memory>
#include <vector>

namespace Platform {
class Mesh;
}

namespace Vornet {

class FlipBookManager;

struct FlipBookInfo {
    int startIndex = 0; // cells are counted row by row from the atlas' top left
    int frameCount = 1;
    int curIndex = 0;

    template <class F> void Fields(F& f) { FIELDS(f, startIndex, frameCount); }
};

/// A quad that steps through cells of the map's atlas, drawn by the manager together with all others.
/// It is its mesh renderer's mesh, or else a square of 1 by 1, and stays where it was when it was enabled.
class FlipBook final : public Platform::Component {
public:
    FlipBookInfo flipBookInfo;

    template <class F> void Fields(F& f) { FIELDS(f, flipBookInfo); }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    Platform::Link<FlipBookManager> _manager;
    int _flipBookIndex = -1;
};

/// Merges all flip-books into the mesh of its own renderer and plays them by one clock.
class FlipBookManager final : public Singleton<FlipBookManager> {
public:
    float playSpeed = 10; // frames a second
    int row = 1;
    int col = 1;

    template <class F> void Fields(F& f) { FIELDS(f, playSpeed, row, col); }

    FlipBookManager();
    ~FlipBookManager() override;

    int Register(FlipBook& book);
    void Unregister(int index);
    int FlipBookCount() const { return static_cast<int>(_books.size()); }

    /// Forgets every book, so it comes before a map's scenes load. It makes no manager where there is none.
    static void UnregisterAll();

protected:
    void LateUpdate() override;

private:
    void Init();
    bool AdvanceCells();
    void RefreshMesh();
    void MergeGeometry();

    Platform::OrderedMap<int, FlipBook*> _books; // a book leaves before it is destroyed
    int _nextIndex = 0;
    bool _isVisible = true;
    bool _isDirty = false;
    double _timeElapsed = 0; // in frames
    std::unique_ptr<Platform::Mesh> _mesh;
    std::vector<Platform::Vec2> _uvs;
};

} // namespace Vornet
