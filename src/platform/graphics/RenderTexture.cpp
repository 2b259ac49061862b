/*
 * Gives a camera a texture and a depth buffer to draw into. `Resize` makes the texture at once but
 * only frees the rest, which the next `Begin` sets up again.
 */
#include "platform/graphics/RenderTexture.h"

#include "platform/graphics/gl/Gl.h"

namespace Platform {

void RenderTexture::Resize(PixelSize size)
{
    _colours = std::make_unique<Texture>(size, TextureFormat::Rgba8, TextureFilter::Linear, nullptr);
    _framebuffer.Free();
    _depth.Free();
}

void RenderTexture::Begin(const Colour& background)
{
    // Attachments stay with the framebuffer, so they are made only when it is new.
    const bool isNew = !_framebuffer.Exists();
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    if (isNew) {
        _colours->DrawInto();
        glBindRenderbuffer(GL_RENDERBUFFER, _depth.Get());
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, Size().x, Size().y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth.Get());
    }
    glViewport(0, 0, Size().x, Size().y);
    // The background is premultiplied: white with an alpha of 0.5 clears to 0.5 in all four
    // channels.
    glClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

} // namespace Platform
