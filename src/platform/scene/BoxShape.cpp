/*
 * Tests points and rays in the object's own space, where the box lies along the axes, so the
 * object's place, turn and scale need no handling of their own.
 */
#include "platform/scene/BoxShape.h"

#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <limits>

namespace Platform {

bool BoxShape::Contains(const Vec3& worldPoint) const
{
    const Vec3 offset = glm::abs(Object().PointToLocal(worldPoint) - Centre);
    return glm::all(glm::lessThanEqual(offset, Size * 0.5f));
}

std::optional<float> BoxShape::Hit(const Vec3& origin, const Vec3& direction) const
{
    const Mat4 toLocal = Object().ToLocal();
    const Vec3 from = Vec3(toLocal * Vec4(origin, 1)) - Centre;
    // The 0 leaves out the translation. The length isn't normalised, so the result still counts in
    // world `direction`s.
    const Vec3 along = toLocal * Vec4(direction, 0);
    const Vec3 half = Size * 0.5f;

    // Starting at 0 drops boxes behind the origin and gives 0 from inside.
    float enters = 0, leaves = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 3; ++axis) {
        // A parallel ray never crosses these two faces: it runs between them or misses.
        if (along[axis] == 0) {
            if (std::abs(from[axis]) > half[axis])
                return std::nullopt;
            continue;
        }
        const float low = (-half[axis] - from[axis]) / along[axis];
        const float high = (half[axis] - from[axis]) / along[axis];
        // With half 0.5, from -3 and along 2, the axis is entered at 1.25 and left at 1.75.
        enters = std::max(enters, std::min(low, high));
        leaves = std::min(leaves, std::max(low, high));
    }
    return enters <= leaves ? std::optional(enters) : std::nullopt;
}

} // namespace Platform
