#pragma once

#include "content/models/Solid.h"

#include <cstdint>
#include <vector>

namespace Content {

enum class Detail { Near, Far };

/// The triangles of one solid, in the model's space. (b - a) x (c - a) points outwards.
struct Surface {
    struct Vertex {
        Platform::Vec3 Position;
        Platform::Vec3 Normal;
    };

    std::vector<Vertex> Vertices;
    std::vector<uint32_t> Indices;
};

Surface SurfaceOf(const Solid& solid, Detail detail);

} // namespace Content
