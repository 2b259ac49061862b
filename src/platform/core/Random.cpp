/*
 * Draws repeatable numbers: Float, Int and InUnitSphere all advance one state through Next, so
 * changing how many draws a call makes shifts everything after it.
 */
#include "platform/core/Random.h"

#include <cmath>

namespace Platform {

// SplitMix64. The standard's distributions differ between libraries, and a seeded run must not.
uint64_t Random::Next()
{
    uint64_t bits = _state += 0x9E3779B97F4A7C15;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
    return bits ^ (bits >> 31);
}

float Random::Float(float from, float to)
{
    constexpr float Largest24Bits = 0xFFFFFF;
    // The 24 top bits fit a float exactly, and dividing by their largest value makes both ends
    // reachable.
    return std::lerp(from, to, static_cast<float>(Next() >> 40) / Largest24Bits);
}

int Random::Int(int from, int below)
{
    if (below <= from)
        return from;
    // In 64 bits, since the span between two ints can overflow an int.
    const auto count = static_cast<uint64_t>(int64_t{below} - from);
    return static_cast<int>(from + static_cast<int64_t>(Next() % count));
}

Vec3 Random::InUnitSphere()
{
    for (;;) {
        // Braces fix the order of the three draws; parentheses would leave it to the compiler.
        const Vec3 point{Float(-1, 1), Float(-1, 1), Float(-1, 1)};
        if (glm::dot(point, point) <= 1)
            return point;
    }
}

} // namespace Platform
