#pragma once

#include "platform/core/Math.h"

namespace Platform {
class Texture;
}

namespace Vornet {

/// Writes one texel of a half or float texture. Throws when it lies outside.
void WriteAnimTexel(Platform::Texture& texture, int index, const Platform::Vec4& value);

/// Animation textures hold lengths as a share of the way from `minMax.x` to `minMax.y`.
template <class T> T ShareOfRange(const T& value, Platform::Vec2 minMax)
{
    return (value - minMax.x) / (minMax.y - minMax.x);
}

} // namespace Vornet
