#pragma once

#include <algorithm>

namespace AppLogic {

/// A count from a save may be absurd; this one can still be counted on from.
inline int SavedCount(int saved)
{
    return std::clamp(saved, 0, 1'000'000'000);
}

} // namespace AppLogic
