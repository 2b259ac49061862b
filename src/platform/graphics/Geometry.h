#pragma once

#include "platform/core/Math.h"

#include <array>
#include <limits>
#include <optional>

namespace Platform {

using PixelSize = glm::ivec2;

/// A box along the axes. It starts empty and grows around what it is given.
struct Bounds {
    Vec3 Min{std::numeric_limits<float>::max()};
    Vec3 Max{std::numeric_limits<float>::lowest()};

    bool IsEmpty() const { return Min.x > Max.x; }
    Vec3 Centre() const { return (Min + Max) * 0.5f; }
    Vec3 Size() const { return Max - Min; }
    void Include(const Vec3& point);
    void Include(const Bounds& other);

    /// The box around this one's corners after they have been moved, turned and scaled.
    Bounds Transformed(const Mat4& matrix) const;

    friend bool operator==(const Bounds&, const Bounds&) = default;
};

/// A point p is inside when dot(Normal, p) + Distance >= 0.
struct CullingPlane {
    Vec3 Normal{0, 1, 0};
    float Distance = 0;
};

/// What a view can see: six planes with their normals inward.
struct Frustum {
    std::array<CullingPlane, 6> Planes;

    static Frustum Of(const Mat4& worldToClip);

    const CullingPlane& Near() const { return Planes[4]; }

    bool Touches(const Bounds& box) const
    {
        for (const auto& [normal, distance] : Planes) {
            const Vec3 farthest(normal.x > 0 ? box.Max.x : box.Min.x, normal.y > 0 ? box.Max.y : box.Min.y,
                normal.z > 0 ? box.Max.z : box.Min.z);
            if (glm::dot(normal, farthest) + distance < 0)
                return false;
        }
        return true;
    }
};

struct Ray {
    Vec3 Origin{0};
    Vec3 Direction{0, 0, 1};

    Vec3 At(float distance) const { return Origin + Direction * distance; }

    /// Where the ray's line meets a plane; none when it runs along it.
    std::optional<Vec3> OnPlane(const Vec3& pointOfPlane, const Vec3& normal) const;
};

/// True when the matrix turns a mesh inside out, so that its triangles wind the other way.
bool IsMirrored(const Mat4& matrix);

} // namespace Platform
