#pragma once

#include <vector>

namespace Platform {

/// A number over time, smooth between its keys and level outside them. Without keys it is 0.
/// In content: `[[time, value], ...]`, straight from key to key, or with slopes `[time, value, in, out]`.
struct Curve {
    struct Key {
        float Time = 0, Value = 0, SlopeIn = 0, SlopeOut = 0;
    };
    std::vector<Key> Keys; // in order of time

    float Evaluate(float time) const;
    float Length() const { return Keys.empty() ? 0 : Keys.back().Time; }
};

} // namespace Platform
