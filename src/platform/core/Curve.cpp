/*
 * Evaluates a curve by cubic Hermite interpolation between the two keys around a time.
 */
#include "platform/core/Curve.h"

#include <algorithm>

namespace Platform {

float Curve::Evaluate(float time) const
{
    if (Keys.empty())
        return 0;
    // Finds the first key strictly later than `time`, so `span` stays above 0 even where two keys
    // share a time.
    const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
    if (next == Keys.begin())
        return Keys.front().Value;
    if (next == Keys.end())
        return Keys.back().Value;

    const Key& from = *(next - 1);
    const float span = next->Time - from.Time;
    const float t = (time - from.Time) / span;
    const float rest = 1 - t;
    return from.Value + (next->Value - from.Value) * t * t * (3 - 2 * t)
        + span * t * rest * (from.SlopeOut * rest - next->SlopeIn * t);
}

} // namespace Platform
