/*
 * Combines turns and moves without matrices, and turns the result into one when it's needed.
 */
#pragma once

#include "platform/core/Math.h"

#include <glm/gtc/quaternion.hpp>

namespace Vornet {

/// A turn followed by a move.
struct RigidTransform {
    Platform::Quat Rotation{1, 0, 0, 0};
    Platform::Vec3 Position{0};

    Platform::Mat4 ToMatrix() const
    {
        Platform::Mat4 matrix = glm::mat4_cast(Rotation);
        matrix[3] = Platform::Vec4(Position, 1);
        return matrix;
    }

    // The inner transform acts first: with an outer quarter turn, its move is turned before the
    // outer move is added.
    friend RigidTransform operator*(const RigidTransform& outer, const RigidTransform& inner)
    {
        return {outer.Rotation * inner.Rotation, outer.Position + outer.Rotation * inner.Position};
    }
};

} // namespace Vornet
