#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <vector>

namespace AppLogic {

/// Splits a map whose floors no path connects into regions. Each child is one, with a `BoxShape`; the children of that
/// are its entries, where passengers cross over.
class SimArea final : public Component {
public:
    void Init();
    int RegionCount() const { return static_cast<int>(_simRegions.size()); }
    const std::vector<Ref<SceneObject>>& EntriesOf(int regionId) const { return _simRegions.at(regionId).Entrys; }

    /// The first region that holds the position, at whatever height; 0 when none does.
    int GetRegionId(const Vec3& position) const;
    /// In a region without entries, the position itself.
    Vec3 GetNearestEntry(int regionId, const Vec3& position) const;

private:
    struct SimRegion {
        Vec3 MinBoundary{0}, MaxBoundary{0};
        std::vector<Ref<SceneObject>> Entrys;
    };

    std::vector<SimRegion> _simRegions; // by id
};

} // namespace AppLogic
