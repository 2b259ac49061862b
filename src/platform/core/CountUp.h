#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>

namespace Platform {

/// Counts on. A damaged save may hold any count: less than none is none, and the type's limit is never passed.
template <std::signed_integral Whole> constexpr void CountUp(Whole& count, std::int64_t by = 1)
{
    if (__builtin_add_overflow(std::max<Whole>(count, 0), by, &count))
        count = std::numeric_limits<Whole>::max();
}

} // namespace Platform
