/*
 * Picks an index with a chance in proportion to its weight, by drawing a number below their sum.
 */
#include "framework/utility/ListExtensions.h"

#include "platform/core/Log.h"

#include <numeric>

namespace Vornet {

int WeightedRandomIndex(size_t count, std::span<const int> weights)
{
    if (weights.size() < count) {
        Platform::Log::Warning("权重个数应等于列表元素个数");
        return 0;
    }

    int draw = GameUtility::RandomIndex(std::accumulate(weights.begin(), weights.begin() + count, 0));
    for (size_t i = 0; i < count; ++i) {
        // With weights 1 and 3, a draw of 2 passes the first, drops to 1 and lands in the second.
        if (weights[i] >= 1 && draw < weights[i])
            return static_cast<int>(i);
        draw -= weights[i];
    }
    return 0;
}

} // namespace Vornet
