#include "platform/graphics/drawing/SceneTarget.h"

#include <array>

namespace Platform {
namespace {

constexpr int SmoothEdgeSamples = 4; // every device has as many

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

SceneTarget::SceneTarget() : _colourFormat(FormatOfScreen()), _isSoftware(IsSoftwareRenderer())
{
}

void SceneTarget::Begin(PixelSize screen, bool hasSmoothEdges, const Colour& background)
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    if (screen != _screen || hasSmoothEdges != _hasSmoothEdges) {
        _screen = screen;
        _hasSmoothEdges = hasSmoothEdges;
        Resize();
    }
    glViewport(0, 0, screen.x, screen.y);
    glClearColor(background.R, background.G, background.B, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void SceneTarget::Resize()
{
    const int samples = _hasSmoothEdges && !_isSoftware ? SmoothEdgeSamples : 0;
    Attach(_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, _screen, samples);
    if (_isSoftware)
        _filter.AttachPicture(_screen);
    else
        Attach(_colour, GL_COLOR_ATTACHMENT0, _colourFormat, _screen, samples);
}

void SceneTarget::End()
{
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    if (_isSoftware && _hasSmoothEdges) {
        _filter.Draw();
    } else {
        glBlitFramebuffer(0, 0, _screen.x, _screen.y, 0, 0, _screen.x, _screen.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }

    // Spares a phone writing the samples back to its memory.
    const std::array<GLenum, 2> attachments{GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, attachments.size(), attachments.data());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

} // namespace Platform
