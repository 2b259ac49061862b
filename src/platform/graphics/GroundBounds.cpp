/*
 * Finds the point of the allowed ground closest to a given one, and tells whether that one was
 * already inside. A linked box takes precedence over the circle.
 */
#include "platform/graphics/GroundBounds.h"

#include "platform/scene/BoxShape.h"
#include "platform/scene/SceneObject.h"

namespace Platform {
namespace {

GroundBounds::Closest InRectangle(const BoxShape& box, const Vec3& point)
{
    const Vec3 local = box.Object().PointToLocal(point);
    Vec3 clamped = glm::clamp(local, box.Centre - box.Size * 0.5f, box.Centre + box.Size * 0.5f);
    // Local height is left as it is, so only x and z decide what is inside.
    clamped.y = local.y;
    if (clamped == local)
        return {point, true};
    const Vec3 world = box.Object().PointToWorld(clamped);
    return {{world.x, point.y, world.z}, false};
}

} // namespace

GroundBounds::Closest GroundBounds::ClosestTo(const Vec3& point) const
{
    if (Rectangle)
        return InRectangle(*Rectangle, point);

    const Vec3 centre(Centre.x, point.y, Centre.z);
    if (glm::distance(centre, point) <= Radius)
        return {point, true};
    return {MoveTowards(centre, point, Radius), false};
}

} // namespace Platform
