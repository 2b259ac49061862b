#include "platform/graphics/drawing/ShaderCache.h"

#include "platform/graphics/Material.h"

#include <algorithm>

namespace Platform {

ShaderVariant& ShaderCache::VariantOf(
    const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options)
{
    const auto known = std::ranges::find_if(
        _variants, [&](const ShaderVariant& variant) { return variant.Is(source, keywords, options); });
    return known != _variants.end() ? *known : _variants.emplace_back(source, keywords, options);
}

const ShaderVariant& ShaderCache::Use(const Material& material, const DrawView& view, bool isBatched, bool isMirrored)
{
    const ShaderSource& source = view.IsShadowPass ? ShadowCasterShader : material.Shader();
    ShaderOptions options = view.Options;
    options.IsBatched = isBatched;

    ShaderVariant& variant = VariantOf(source, material.Keywords(), options);
    variant.Use(view, material);

    const bool isOpaque = source.Blend == Blending::Opaque;
    (isOpaque ? glDisable : glEnable)(GL_BLEND);
    glDepthMask(isOpaque);
    glFrontFace(isMirrored ? GL_CCW : GL_CW);
    return variant;
}

} // namespace Platform
