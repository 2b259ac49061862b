#pragma once

#include "platform/core/Math.h"

#include <cstdint>

namespace Vornet {

/// Turns numbers between two bounds into whole steps, and back.
struct BoundedRange {
    float MinValue = 0;
    float MaxValue = 0;
    float Precision = 1;
    int RequiredBits = 0;
    uint32_t Mask = 0;

    static BoundedRange Between(float min, float max, float precision);

    uint32_t Quantize(float value) const;
    float Dequantize(uint32_t data) const;
};

struct QuantizedQuaternion {
    uint32_t M = 0; // the component that was dropped: 0 x, 1 y, 2 z, 3 w
    uint32_t A = 0, B = 0, C = 0;

    friend bool operator==(const QuantizedQuaternion&, const QuantizedQuaternion&) = default;
};

/// Keeps a rotation as its three smallest components; the largest follows from the length being 1.
namespace SmallestThree {

QuantizedQuaternion Quantize(const Platform::Quat& rotation, int bitsPerElement);
Platform::Quat Dequantize(const QuantizedQuaternion& data, int bitsPerElement);

} // namespace SmallestThree

} // namespace Vornet
