/*
 * Packs bone transforms as seven variable-length numbers each: three quantized positions, then the
 * four parts of the rotation. The data holds no count, ranges or bit width, so decoding needs the
 * same ones that encoding used.
 */
#include "rendering/skinned/compression/ClipCodec.h"

#include "rendering/skinned/compression/BitBuffer.h"

#include <fmt/format.h>

#include <stdexcept>

namespace Vornet {

std::vector<uint8_t> ClipCodec::Compress(std::span<const RigidTransform> animFrames) const
{
    BitBuffer buffer;
    for (const RigidTransform& entry : animFrames) {
        for (int axis = 0; axis < 3; ++axis)
            buffer.AddUInt(BoundedRanges[axis].Quantize(entry.Position[axis]));
        const QuantizedQuaternion rotation = SmallestThree::Quantize(entry.Rotation, BitsPerElement);
        buffer.AddUInt(rotation.M).AddUInt(rotation.A).AddUInt(rotation.B).AddUInt(rotation.C);
    }
    return buffer.ToArray();
}

std::vector<Platform::Mat4> ClipCodec::Decompress(std::span<const uint8_t> data, int count) const
{
    BitBuffer buffer;
    buffer.FromArray(data);

    std::vector<Platform::Mat4> matrices;
    matrices.reserve(count);
    for (int i = 0; i < count; ++i) {
        RigidTransform entry;
        for (int axis = 0; axis < 3; ++axis)
            entry.Position[axis] = BoundedRanges[axis].Dequantize(buffer.ReadUInt());
        // Braces make the four reads run from left to right, in the order they were written;
        // function arguments wouldn't promise that.
        const QuantizedQuaternion rotation{buffer.ReadUInt(), buffer.ReadUInt(), buffer.ReadUInt(), buffer.ReadUInt()};
        // Reading past the end yields zeros without an error, so the position is compared with the
        // data's length after each entry.
        if (static_cast<size_t>(buffer.ReadPosition()) > data.size() * 8)
            throw std::runtime_error(fmt::format("The clip's data ends after {} of {} entries", i, count));

        entry.Rotation = SmallestThree::Dequantize(rotation, BitsPerElement);
        matrices.push_back(entry.ToMatrix());
    }
    return matrices;
}

} // namespace Vornet
