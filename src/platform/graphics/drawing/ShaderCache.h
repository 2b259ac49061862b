#pragma once

#include "platform/graphics/drawing/ShaderVariant.h"

#include <deque>

namespace Platform {

class Material;

/// Compiles each variant when it is first drawn with.
class ShaderCache {
public:
    /// Sets the device up for drawing with a material.
    const ShaderVariant& Use(const Material& material, const DrawView& view, bool isBatched, bool isMirrored);

private:
    std::deque<ShaderVariant> _variants;
};

} // namespace Platform
