#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

namespace Platform {

/// Where the scene is drawn, with depth and several samples a pixel; the screen itself has neither.
class SceneTarget {
public:
    SceneTarget();

    /// Makes it the target of drawing, filled with the background.
    void Begin(PixelSize size, int samples, const Colour& background);

    /// Copies it to the screen, which is the target from then on.
    void End();

private:
    unsigned _colourFormat;
    PixelSize _size{0};
    int _samples = 0;
    GlName _framebuffer{GlName::Kind::Framebuffer};
    GlName _colour{GlName::Kind::Renderbuffer};
    GlName _depth{GlName::Kind::Renderbuffer};
};

} // namespace Platform
