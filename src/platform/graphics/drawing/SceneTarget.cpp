#include "platform/graphics/drawing/SceneTarget.h"

#include "platform/graphics/gl/Gl.h"

#include <array>

namespace Platform {
namespace {

// Samples can only be merged into a picture of the very same format.
GLenum FormatOfScreen()
{
    GLint alphaBits = 0;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glGetIntegerv(GL_ALPHA_BITS, &alphaBits);
    return alphaBits > 0 ? GL_RGBA8 : GL_RGB8;
}

void Attach(GlName& buffer, GLenum attachment, GLenum format, PixelSize size, int samples)
{
    glBindRenderbuffer(GL_RENDERBUFFER, buffer.Get());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer.Get());
}

} // namespace

SceneTarget::SceneTarget() : _colourFormat(FormatOfScreen())
{
}

void SceneTarget::Begin(PixelSize size, int samples, const Colour& background)
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    if (size != _size || samples != _samples) {
        _size = size;
        _samples = samples;
        Attach(_colour, GL_COLOR_ATTACHMENT0, _colourFormat, size, samples);
        Attach(_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, size, samples);
    }
    glViewport(0, 0, size.x, size.y);
    glClearColor(background.R, background.G, background.B, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void SceneTarget::End()
{
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);

    // Spares a phone writing the samples back to its memory.
    const std::array<GLenum, 2> attachments{GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, attachments.size(), attachments.data());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

} // namespace Platform
