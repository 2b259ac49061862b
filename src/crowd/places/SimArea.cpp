/*
 * Cuts the map into boxes on the ground, tells which box holds a position, and finds the entry of
 * a region nearest to it. Init builds the list that the lookups read; a region's id is its index
 * there, so the order of the children decides the ids.
 */
#include "crowd/places/SimArea.h"

#include "framework/utility/ListExtensions.h"
#include "platform/core/Log.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace AppLogic {

void SimArea::Init()
{
    _simRegions.clear();
    for (const SceneObject* child : Object().Children()) {
        const BoxShape* box = child->Get<BoxShape>();
        if (!box)
            throw std::runtime_error("The region " + child->Path() + " has no BoxShape");
        const Vec3 centre = child->Position() + box->Centre; // neither turned nor scaled
        _simRegions.push_back({centre - box->Size / 2.0f, centre + box->Size / 2.0f,
            {child->Children().begin(), child->Children().end()}});
    }
}

int SimArea::GetRegionId(const Vec3& position) const
{
    // Borders count as inside, so a position on an edge shared by two boxes belongs to the lower
    // id.
    const auto region = std::ranges::find_if(_simRegions, [&](const SimRegion& box) {
        return box.MinBoundary.x <= position.x && position.x <= box.MaxBoundary.x && box.MinBoundary.z <= position.z
            && position.z <= box.MaxBoundary.z;
    });
    return region == _simRegions.end() ? 0 : static_cast<int>(region - _simRegions.begin());
}

Vec3 SimArea::GetNearestEntry(int regionId, const Vec3& position) const
{
    if (!IsInRange(_simRegions, regionId)) {
        Log::Error("NoRegion id:" + std::to_string(regionId));
        return Vec3(0);
    }
    const std::vector<Ref<SceneObject>>& entries = _simRegions[regionId].Entrys;
    // Height counts in this distance, unlike in the region test.
    const auto nearest = std::ranges::min_element(
        entries, {}, [&](const Ref<SceneObject>& entry) { return glm::distance(entry->Position(), position); });
    return nearest == entries.end() ? position : (*nearest)->Position();
}

} // namespace AppLogic
