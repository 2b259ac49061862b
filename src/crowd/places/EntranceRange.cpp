/*
 * Picks a random point in a box or circle around the object, at the object's height, and tests
 * whether a position is in range.
 */
#include "crowd/places/EntranceRange.h"
#include "crowd/Chance.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

Vec3 EntranceRange::Position() const
{
    if (Type == EntranceRangeType::Box)
        return Object().Position() + Vec3{RandomIn({-0.5f, 0.5f}) * BoxSize.x, 0, RandomIn({-0.5f, 0.5f}) * BoxSize.y};
    const float angle = glm::radians(static_cast<float>(Host::Current().Random().Int(0, 360)));
    return Object().Position() + Vec3(std::cos(angle), 0, std::sin(angle)) * RandomIn({0, SphereRadius});
}

bool EntranceRange::IsIn(const Vec3& position) const
{
    const Vec3 offset = position - Object().Position();
    // Sizes are full widths along the world axes, with `y` measured along z. Height is ignored
    // here, but counts in the sphere test below.
    if (Type == EntranceRangeType::Box)
        return std::abs(offset.x) <= BoxSize.x / 2 && std::abs(offset.z) <= BoxSize.y / 2;
    return glm::length(offset) <= SphereRadius;
}

} // namespace AppLogic
