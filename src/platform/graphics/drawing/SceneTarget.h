#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

namespace Platform {

/// Where the scene is drawn, with depth and several samples a pixel; the screen itself has neither.
/// A software renderer keeps all of that in main memory, 80 MB for a phone's screen, so there it holds only a band of
/// rows, and the scene is drawn band by band.
class SceneTarget {
public:
    SceneTarget();

    /// Gives the number of bands.
    int Prepare(PixelSize screen, int samples);

    /// Makes it the target of drawing, filled with the background. Gives the step from the screen's clip space to its
    /// own.
    Mat4 BeginBand(int band, const Colour& background);

    /// Copies it to the screen, which is the target from then on.
    void EndBand(int band);

private:
    unsigned _colourFormat;
    bool _isSoftware;
    PixelSize _screen{0};
    int _samples = 0;
    PixelSize _band{0};

    GlName _framebuffer{GlName::Kind::Framebuffer};
    GlName _colour{GlName::Kind::Renderbuffer};
    GlName _depth{GlName::Kind::Renderbuffer};
    GlName _mergedFramebuffer{GlName::Kind::Framebuffer};
    GlName _mergedColour{GlName::Kind::Renderbuffer};
};

} // namespace Platform
