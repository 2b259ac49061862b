/*
 * Turns the spline on the object into a list of points at a fixed spacing, and keeps it until
 * `RecalculatePosList` takes a new one. `Append` copies the points into a longer path.
 */
#include "crowd/places/CrowdRoute.h"

#include "platform/scene/SceneObject.h"
#include "platform/walking/Splines.h"

namespace AppLogic {
namespace {

constexpr float MetresBetweenPoints = 0.5f;

} // namespace

const std::string& CrowdRoute::CrowdRouteGroupId() const
{
    return Object().Name();
}

void CrowdRoute::RecalculatePosList()
{
    _samples = TakeSamples();
}

CrowdRoute::Samples CrowdRoute::TakeSamples() const
{
    const Splines* splines = Object().Get<Splines>();
    if (!splines)
        return {};
    const SplinePath path = splines->Path();
    Samples samples{.PathLength = path.Length()};
    // A path of 1.2 metres gives points at 0, 0.5 and 1 metre. One without length gives none, so
    // the division never meets a zero.
    for (float distance = 0; distance < path.Length(); distance += MetresBetweenPoints)
        samples.PosList.push_back(path.Position(distance / path.Length()));
    return samples;
}

const CrowdRoute::Samples& CrowdRoute::Sampled() const
{
    if (!_samples)
        _samples = TakeSamples();
    return *_samples;
}

void CrowdRoute::Append(std::vector<Vec3>& target) const
{
    if (IsWorking())
        target.insert(target.end(), PosList().begin(), PosList().end());
}

} // namespace AppLogic
