/*
 * Builds, reads and blends rotations, and moves values towards a target by limited steps. The
 * rotations passed in are expected to be unit quaternions. FromEuler and ToEuler must agree on the
 * turning order, and TurnTowards measures with AngleBetween to learn how far to blend.
 */
#include "platform/core/Math.h"

#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>

namespace Platform {

Colour Blend(const Colour& from, const Colour& to, float amount)
{
    return {std::lerp(from.R, to.R, amount), std::lerp(from.G, to.G, amount), std::lerp(from.B, to.B, amount),
        std::lerp(from.A, to.A, amount)};
}

Quat FromEuler(Vec3 degrees)
{
    const Vec3 radians = glm::radians(degrees);
    // The rightmost factor turns first: roll, then pitch, then yaw.
    return glm::angleAxis(radians.y, Vec3(0, 1, 0)) * glm::angleAxis(radians.x, Vec3(1, 0, 0))
        * glm::angleAxis(radians.z, Vec3(0, 0, 1));
}

Vec3 ToEuler(const Quat& rotation)
{
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // Rounding can push the sine just past 1, where asin gives not-a-number.
    const float sinPitch = std::clamp(-axes[2].y, -1.0f, 1.0f);
    Vec3 radians(std::asin(sinPitch), std::atan2(axes[2].x, axes[2].z), std::atan2(axes[0].y, axes[1].y));
    // At pitch 90, yaw 30 with roll 10 reads as yaw 20 with roll 0.
    if (std::abs(sinPitch) > 0.99999f) // straight up or down: yaw and roll are one
        radians = {radians.x, std::atan2(-axes[0].z, axes[0].x), 0};
    return glm::degrees(radians);
}

Quat LookAlong(Vec3 direction, Vec3 up)
{
    if (glm::dot(direction, direction) < 1e-12f)
        return {1, 0, 0, 0};
    const Vec3 forward = glm::normalize(direction);
    Vec3 right = glm::cross(up, forward);
    // With up along forward the cross product vanishes and can't be normalized, so another axis
    // stands in.
    if (glm::dot(right, right) < 1e-12f)
        right = glm::cross(std::abs(forward.z) < 0.9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0), forward);
    right = glm::normalize(right);
    // Up is worked out anew, since the columns must be perpendicular; the one passed in merely
    // settles the roll.
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

float AngleBetween(const Quat& a, const Quat& b)
{
    const Quat difference = glm::conjugate(a) * b;
    const float sine = glm::length(Vec3(difference.x, difference.y, difference.z));
    // A quaternion and its negative are the same rotation; dropping the sign of w keeps the result
    // within 0 to 180.
    return glm::degrees(2 * std::atan2(sine, std::abs(difference.w)));
}

Quat Blend(const Quat& from, const Quat& to, float amount)
{
    return glm::normalize(glm::slerp(from, to, amount));
}

Quat Inverse(const Quat& rotation)
{
    // The conjugate is the inverse at unit length only.
    return glm::conjugate(rotation);
}

Mat4 Placement(const Vec3& position, const Quat& rotation, const Vec3& scale)
{
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // Scaling the columns applies the scale before the rotation.
    return {Vec4(axes[0] * scale.x, 0), Vec4(axes[1] * scale.y, 0), Vec4(axes[2] * scale.z, 0), Vec4(position, 1)};
}

Quat TurnTowards(const Quat& from, const Quat& to, float maxDegrees)
{
    const float angle = AngleBetween(from, to);
    // At 90 degrees apart, a limit of 30 blends by a third.
    return angle <= maxDegrees || angle == 0 ? to : Blend(from, to, maxDegrees / angle);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance)
{
    const float distance = glm::distance(from, to);
    // Returning the target itself makes the arrival exact, free of rounding.
    return distance <= maxDistance || distance == 0 ? to : from + (to - from) * (maxDistance / distance);
}

float MoveTowards(float from, float to, float maxStep)
{
    return std::abs(to - from) <= maxStep ? to : from + std::copysign(maxStep, to - from);
}

} // namespace Platform
