#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

#include <optional>

namespace Platform {

/// The scenery's sun shadow: a plan of the ground around the origin, in which each texel keeps the height of the
/// highest thing on the sunbeam that ends there. Floors lie level in it and walls run along its rows, so neither
/// frays. Only the part in which scenery has changed is drawn again.
class ShadowMap {
public:
    static constexpr int Resolution = 2048;

    explicit ShadowMap(const Vec3& towardsSun);

    const Mat4& WorldToShadow() const { return _worldToShadow; }

    void Invalidate(const Bounds& world);
    void InvalidateAll();

    /// Makes the outdated part the target of drawing, emptied, and tells what falls into it. None: all is up to date.
    std::optional<Frustum> BeginRedraw();
    void EndRedraw();

    void Bind(int unit);

private:
    Mat4 _worldToShadow;
    Bounds _outdated; // in the map's clip space
    GlName _texture{GlName::Kind::Texture};
    GlName _framebuffer{GlName::Kind::Framebuffer};
};

} // namespace Platform
