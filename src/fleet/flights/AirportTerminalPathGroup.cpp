#include "fleet/flights/AirportTerminalPathGroup.h"

#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {

void AirportTerminalPathGroup::AdjustLandingSpline(float endPointZOffset)
{
    AircraftInPath->List.at(0).back().Position.z = endPointZOffset;
}

SplinePath AirportTerminalPathGroup::GenerateAircraftOutSpline(float offsetDistanceAfterStart) const
{
    const auto share = [](float value) { return std::clamp(value, 0.0f, 1.0f); };
    const SceneObject& runway = TakeoffRunway->Object();
    const Vec3 start = runway.Position() - runway.Forward() * offsetDistanceAfterStart;
    const Vec3 stand = Object().Position();
    const Vec3 tangent{0, 0, InOutTangentLength};
    const BezierKnot knots[] = {
        {.Position = start, .TangentOut = tangent, .Rotation = runway.Rotation()},
        {.Position = {std::lerp(start.x, stand.x, share(tX)), 0, std::lerp(start.z, stand.z, share(tZ))},
            .TangentIn = -tangent,
            .TangentOut = tangent,
            .Rotation = Blend(runway.Rotation(), Object().Rotation(), share(tRot))},
        {.Position = stand, .TangentIn = -tangent, .Rotation = Object().Rotation()},
    };
    return SplinePath(SplineSlice{.Knots = knots});
}

} // namespace AppLogic
