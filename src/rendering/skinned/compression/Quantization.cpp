#include "rendering/skinned/compression/Quantization.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>

namespace Vornet {

BoundedRange BoundedRange::Between(float min, float max, float precision)
{
    const int bits = std::bit_width(static_cast<uint32_t>(std::ceil((max - min) / precision)) + 1);
    return {min, max, precision, bits, static_cast<uint32_t>((uint64_t{1} << bits) - 1)};
}

uint32_t BoundedRange::Quantize(float value) const
{
    return static_cast<uint32_t>((std::clamp(value, MinValue, MaxValue) - MinValue) * (1 / Precision) + 0.5f) & Mask;
}

float BoundedRange::Dequantize(uint32_t data) const
{
    return std::clamp(MinValue + Precision * static_cast<float>(data), MinValue, MaxValue);
}

namespace SmallestThree {

// No component but the largest can exceed the root of a half.
constexpr float LargestKept = 0.7071069f;
constexpr float LargestKeptInverse = 1.4142133f;

QuantizedQuaternion Quantize(const Platform::Quat& rotation, int bitsPerElement)
{
    const std::array parts{rotation.x, rotation.y, rotation.z, rotation.w};
    const auto dropped = static_cast<uint32_t>(
        std::ranges::max_element(parts, {}, [](float part) { return std::abs(part); }) - parts.begin());

    const auto half = static_cast<float>(1 << (bitsPerElement - 1));
    const float scale = (parts[dropped] < 0 ? -half : half) * LargestKeptInverse;
    const auto kept = [&](uint32_t i) { return static_cast<uint32_t>(half + scale * parts[i < dropped ? i : i + 1]); };
    return {dropped, kept(0), kept(1), kept(2)};
}

Platform::Quat Dequantize(const QuantizedQuaternion& data, int bitsPerElement)
{
    const int64_t half = int64_t{1} << (bitsPerElement - 1);
    const float step = 1 / static_cast<float>(half) * LargestKept;
    const float a = step * static_cast<float>(data.A - half);
    const float b = step * static_cast<float>(data.B - half);
    const float c = step * static_cast<float>(data.C - half);
    const float d = std::sqrt(std::max(0.0f, 1 - (a * a + b * b + c * c)));

    switch (data.M) { // the constructor takes w first
    case 0:
        return {c, d, a, b};
    case 1:
        return {c, a, d, b};
    case 2:
        return {c, a, b, d};
    default:
        return {d, a, b, c};
    }
}

} // namespace SmallestThree

} // namespace Vornet
