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
    /// Compiles it unless it is known.
    ShaderVariant& VariantOf(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options);

private:
    std::deque<ShaderVariant> _variants;
};

} // namespace Platform
