#pragma once

#include "app/Prelude.h"

#include <vector>

namespace Platform {
class WalkMesh;
}

namespace AppLogic {

enum class JobSlotStatus {
    Ready, // free
    InProgress,
    Complete,
    Fail,
    Waiting, // requested, not started
    Unknown = -1, // the search ended short of its goal
};

/// A path that has been asked for. Its holder polls it, and releases it however it has ended.
class NavMeshQueryHandle {
public:
    NavMeshQueryHandle() = default;

    bool IsValid() const { return _slotIndex >= 0; }
    JobSlotStatus Status() const; // `Fail` when it isn't valid
    bool IsCompleted() const { return Status() == JobSlotStatus::Complete; }
    bool IsPending() const;

    /// Inserts the completed path, start first, before that element.
    void AddPathBefore(std::vector<Vec3>& path, int targetIndex) const;
    void Release(); // the handle is no longer valid

private:
    friend class NavMeshQueryManager;
    explicit NavMeshQueryHandle(int slotIndex) : _slotIndex(slotIndex) { }

    int _slotIndex = -1;
};

/// Searches paths on the map's walk mesh, a few steps of a few searches in each frame, however many are asked for.
/// A path can be read in the frame after its request at the earliest.
class NavMeshQueryManager {
public:
    /// The first call puts `Tick` and `Tick_Late` into the frame loop.
    static void Init(int jobSlotCount, int jobPrecessNumPerFrame, int iterationCountPerJobPerFrame);

    /// Frees every slot, and searches on this mesh from now on. Without one every search fails.
    static void Reset(const WalkMesh* mesh = nullptr);

    /// Not valid when every slot is taken.
    static NavMeshQueryHandle AddRequest(const Vec3& start, const Vec3& end);

    static void Tick(); // starts and advances searches
    static void Tick_Late(); // shows their results
};

} // namespace AppLogic
