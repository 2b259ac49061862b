#include "crowd/places/CrowdRoute.h"

#include "platform/scene/SceneObject.h"
#include "platform/walking/Splines.h"

namespace AppLogic {
namespace {

constexpr float MetresBetweenPoints = 0.5f;

std::vector<Vec3> SamplesOf(const SplinePath& path)
{
    std::vector<Vec3> samples;
    for (float distance = 0; distance < path.Length(); distance += MetresBetweenPoints)
        samples.push_back(path.Position(distance / path.Length()));
    return samples;
}

} // namespace

const std::string& CrowdRoute::CrowdRouteGroupId() const
{
    return Object().Name();
}

const std::vector<Vec3>& CrowdRoute::PosList() const
{
    if (!_posList) {
        const Splines* splines = Object().Get<Splines>();
        _posList = splines ? SamplesOf(splines->Path()) : std::vector<Vec3>();
    }
    return *_posList;
}

void CrowdRoute::Append(std::vector<Vec3>& target) const
{
    if (IsWorking())
        target.insert(target.end(), PosList().begin(), PosList().end());
}

} // namespace AppLogic
