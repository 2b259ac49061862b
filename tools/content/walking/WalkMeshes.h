#pragma once

#include "platform/core/Math.h"

#include <span>
#include <string>

namespace Content {

class ContentBuild;

/// The bytes of a `WalkMesh` for these triangles, three corners each. Level faces up to the height `highestFloor` are
/// floor; all else stands in the way. Throws when no ground is left to walk on.
std::string BakeWalkMesh(std::span<const Platform::Vec3> corners, float highestFloor);

/// Bakes the mesh of every `WalkSurface` in the scenes.
void BuildWalkMeshes(ContentBuild& build);

} // namespace Content
