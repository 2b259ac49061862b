#pragma once

#include "platform/graphics/Texture.h"

#include <memory>

namespace Platform {

/// A texture with a depth buffer, for a camera to draw into. It takes the device's memory once it is drawn into.
class RenderTexture final : public Referable {
public:
    explicit RenderTexture(PixelSize size) { Resize(size); }

    PixelSize Size() const { return {_colours->Width(), _colours->Height()}; }
    void Resize(PixelSize size); // what was drawn is gone, and references to `Colours` go dead
    void Release() { Resize(Size()); }

    Texture& Colours() { return *_colours; }

    /// For drawing code: makes it the target, filled with the background.
    void Begin(const Colour& background);

private:
    std::unique_ptr<Texture> _colours;
    GlName _framebuffer{GlName::Kind::Framebuffer};
    GlName _depth{GlName::Kind::Renderbuffer};
};

} // namespace Platform
