#include "platform/graphics/drawing/SceneTarget.h"

#include "platform/graphics/gl/Gl.h"

#include <glm/gtc/matrix_transform.hpp>

#include <array>

namespace Platform {
namespace {

constexpr int MostPixelsOfSoftwareBand = 650'000;

// Samples can only be merged into a picture of the very same format, and at the very same place.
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

void Copy(GLuint from, GLuint to, PixelSize size, int toRow)
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, toRow, size.x, toRow + size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

int DivideUp(int whole, int part)
{
    return (whole + part - 1) / part;
}

} // namespace

SceneTarget::SceneTarget() : _colourFormat(FormatOfScreen()), _isSoftware(IsSoftwareRenderer())
{
}

int SceneTarget::Prepare(PixelSize screen, int samples)
{
    const int bands = _isSoftware && samples > 0 ? DivideUp(screen.x * screen.y, MostPixelsOfSoftwareBand) : 1;
    if (screen == _screen && samples == _samples)
        return bands;

    _screen = screen;
    _samples = samples;
    _band = {screen.x, DivideUp(screen.y, bands)};
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    Attach(_colour, GL_COLOR_ATTACHMENT0, _colourFormat, _band, samples);
    Attach(_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, _band, samples);
    if (bands > 1) {
        glBindFramebuffer(GL_FRAMEBUFFER, _mergedFramebuffer.Get());
        Attach(_mergedColour, GL_COLOR_ATTACHMENT0, _colourFormat, _band, 0);
    }
    return bands;
}

Mat4 SceneTarget::BeginBand(int band, const Colour& background)
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    glViewport(0, 0, _band.x, _band.y);
    glClearColor(background.R, background.G, background.B, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    const float height = 2.0f * _band.y / _screen.y;
    const float bottom = -1 + band * height;
    return glm::orthoLH_NO(-1.0f, 1.0f, bottom, bottom + height, -1.0f, 1.0f);
}

void SceneTarget::EndBand(int band)
{
    if (band == 0) {
        Copy(_framebuffer.Get(), 0, _band, 0);
    } else {
        Copy(_framebuffer.Get(), _mergedFramebuffer.Get(), _band, 0);
        Copy(_mergedFramebuffer.Get(), 0, _band, band * _band.y);
    }

    // Spares a phone writing the samples back to its memory.
    const std::array<GLenum, 2> attachments{GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, attachments.size(), attachments.data());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, _screen.x, _screen.y);
}

} // namespace Platform
