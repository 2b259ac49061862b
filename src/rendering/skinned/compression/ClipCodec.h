#pragma once

#include "rendering/skinned/RigidTransform.h"
#include "rendering/skinned/compression/Quantization.h"

#include <array>
#include <span>
#include <vector>

namespace Vornet {

/// The compressed form of a clip: for every bone of every frame seven whole numbers of variable length, three for the
/// position and four for the rotation.
struct ClipCodec {
    std::array<BoundedRange, 3> BoundedRanges; // of x, y and z
    int BitsPerElement = 12;

    std::vector<uint8_t> Compress(std::span<const RigidTransform> animFrames) const;

    /// Throws when the stream holds fewer than `count` entries.
    std::vector<Platform::Mat4> Decompress(std::span<const uint8_t> data, int count) const;
};

} // namespace Vornet
