/*
 * Grows and transforms boxes, cuts a view matrix into culling planes and intersects rays with
 * planes.
 */
#include "platform/graphics/Geometry.h"

#include <glm/mat3x3.hpp>
#include <glm/matrix.hpp>

namespace Platform {

void Bounds::Include(const Vec3& point)
{
    Min = glm::min(Min, point);
    Max = glm::max(Max, point);
}

void Bounds::Include(const Bounds& other)
{
    Min = glm::min(Min, other.Min);
    Max = glm::max(Max, other.Max);
}

Bounds Bounds::Transformed(const Mat4& matrix) const
{
    // The infinite size of an empty box would turn into NaN below.
    if (IsEmpty())
        return {};
    const Vec3 centre(matrix * Vec4(Centre(), 1));
    const Vec3 half = Size() * 0.5f;
    // Absolute axes give the farthest reach along each world axis, without visiting eight corners.
    const Vec3 reach =
        glm::abs(Vec3(matrix[0])) * half.x + glm::abs(Vec3(matrix[1])) * half.y + glm::abs(Vec3(matrix[2])) * half.z;
    return {centre - reach, centre + reach};
}

Frustum Frustum::Of(const Mat4& worldToClip)
{
    const Mat4 rows = glm::transpose(worldToClip);
    Frustum frustum;
    for (int side = 0; side < 6; ++side) {
        // Even sides are the lower limits, -w <= x, y or z, and odd ones the upper. Side 4 is thus
        // the near plane, as Near() expects.
        const Vec4 plane = rows[3] + (side % 2 == 0 ? rows[side / 2] : -rows[side / 2]);
        const float length = glm::length(Vec3(plane));
        frustum.Planes[side] = {Vec3(plane) / length, plane.w / length};
    }
    return frustum;
}

std::optional<Vec3> Ray::OnPlane(const Vec3& pointOfPlane, const Vec3& normal) const
{
    const float approach = glm::dot(Direction, normal);
    // A line nearly parallel to the plane would divide by almost zero.
    if (glm::abs(approach) < 1e-6f)
        return std::nullopt;
    return At(glm::dot(pointOfPlane - Origin, normal) / approach);
}

bool IsMirrored(const Mat4& matrix)
{
    return glm::determinant(glm::mat3(matrix)) < 0;
}

} // namespace Platform
