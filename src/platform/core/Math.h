#pragma once

#include <glm/common.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/trigonometric.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

/// Space: x right, y up, z forward; metres; angles in degrees, turning clockwise seen from the axis' tip
/// (yaw 90 looks along +x, pitch 30 looks down). Euler angles are applied z, x, y.
namespace Platform {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

struct Colour {
    float R = 1, G = 1, B = 1, A = 1;
    friend bool operator==(const Colour&, const Colour&) = default;
};

struct Rect {
    Vec2 Min{0}, Max{0};
    Vec2 Size() const { return Max - Min; }
    Vec2 Centre() const { return (Min + Max) * 0.5f; }
    bool Contains(Vec2 p) const { return p.x >= Min.x && p.y >= Min.y && p.x < Max.x && p.y < Max.y; }
    friend bool operator==(const Rect&, const Rect&) = default;
};

Colour Blend(const Colour& from, const Colour& to, float amount);

Quat FromEuler(Vec3 degrees);
Vec3 ToEuler(const Quat& rotation);
Quat LookAlong(Vec3 direction, Vec3 up = {0, 1, 0});
float AngleBetween(const Quat& a, const Quat& b); // degrees
Quat Blend(const Quat& from, const Quat& to, float amount); // the short way
Quat Inverse(const Quat& rotation);
Mat4 Placement(const Vec3& position, const Quat& rotation, const Vec3& scale = Vec3(1));
Quat TurnTowards(const Quat& from, const Quat& to, float maxDegrees);
Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance); // never overshoots
float MoveTowards(float from, float to, float maxStep);
inline float Clamp01(float value)
{
    return value > 0 ? (value < 1 ? value : 1) : 0;
} // not-a-number gives 0

} // namespace Platform
