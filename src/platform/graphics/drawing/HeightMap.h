#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

#include <optional>
#include <vector>

namespace Platform {

/// A plan of the ground around the origin, in which each texel keeps the height of the highest scenery on the beam of
/// light that ends there. Floors lie level in it and walls run along its rows, so that neither frays in a shadow.
/// Only the patches in which scenery has changed are drawn again.
class HeightMap {
public:
    static constexpr float Reach = 132; // metres from the origin
    static constexpr float Lowest = -4;
    static constexpr float Highest = 60;

    HeightMap(const Vec3& towardsLight, int resolution);

    const Mat4& WorldToMap() const { return _worldToMap; }

    void Invalidate(const Bounds& world);
    void InvalidateAll();

    /// Makes an outdated patch the target of drawing, emptied, and tells what falls into it. None: all is up to date.
    std::optional<Frustum> BeginRedraw();
    void EndRedraw();
    const glm::ivec4& RedrawnTexels() const { return _redrawn; } // x, y, width, height

    /// Shaders ask it whether a place is higher than the scenery.
    void Bind(int unit);

private:
    Mat4 _worldToMap;
    int _resolution;
    std::vector<Rect> _outdated; // in texels; a few
    glm::ivec4 _redrawn{0};
    GlName _texture{GlName::Kind::Texture};
    GlName _framebuffer{GlName::Kind::Framebuffer};
};

/// Makes an empty square texture, read smoothly, and a frame buffer that draws into it. Both stay bound.
void CreateDrawableTexture(GlName& texture, GlName& framebuffer, unsigned attachment, unsigned format, int resolution);

} // namespace Platform
