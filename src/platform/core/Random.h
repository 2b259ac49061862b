#pragma once

#include "platform/core/Math.h"

#include <cstdint>

namespace Platform {

/// A source of chance: the same seed gives the same numbers on every machine.
/// The game draws from the host's; effects keep one of their own, so that what is seen never changes what is played.
class Random {
public:
    explicit Random(uint64_t seed = 1) : _state(seed) { }

    float Float(float from, float to); // both ends are possible
    int Int(int from, int below); // `from` when there is nothing between
    Vec3 InUnitSphere();

private:
    uint64_t Next();

    uint64_t _state;
};

} // namespace Platform
