#pragma once

#include "platform/graphics/drawing/EdgeFilter.h"

namespace Platform {

/// Where the scene is drawn, with depth and smooth edges; the screen itself has neither.
/// Smooth edges take several samples a pixel. With these a software renderer shades all that is hidden, too, and some
/// devices have none, so there the finished picture is smoothed instead.
class SceneTarget {
public:
    SceneTarget();
    explicit SceneTarget(bool canTakeSamples);

    /// Makes it the target of drawing, filled with the background.
    void Begin(PixelSize screen, bool hasSmoothEdges, const Colour& background);

    /// Copies it to the screen, which is the target from then on.
    void End();

private:
    bool TakesSamples() const { return _canTakeSamples && _hasSmoothEdges; }
    void Resize();
    void MoveTo(unsigned framebuffer);

    bool _canTakeSamples;
    PixelSize _screen{0};
    bool _hasSmoothEdges = false;

    GlName _framebuffer{GlName::Kind::Framebuffer};
    GlName _samples{GlName::Kind::Renderbuffer};
    GlName _depth{GlName::Kind::Renderbuffer};
    GlName _merged{GlName::Kind::Framebuffer};
    EdgeFilter _filter;
};

} // namespace Platform
