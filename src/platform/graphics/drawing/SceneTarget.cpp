#include "platform/graphics/drawing/SceneTarget.h"

#include <array>

namespace Platform {
namespace {

constexpr int SmoothEdgeSamples = 4;

bool DeviceHasSamples()
{
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    return most >= SmoothEdgeSamples;
}

void Attach(GlName& buffer, GLenum attachment, GLenum format, PixelSize size, int samples)
{
    glBindRenderbuffer(GL_RENDERBUFFER, buffer.Get());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer.Get());
}

} // namespace

SceneTarget::SceneTarget() : SceneTarget(DeviceHasSamples() && !IsSoftwareRenderer())
{
}

SceneTarget::SceneTarget(bool canTakeSamples) : _canTakeSamples(canTakeSamples)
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
    const int samples = TakesSamples() ? SmoothEdgeSamples : 0;
    Attach(_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, _screen, samples);
    if (TakesSamples()) {
        Attach(_samples, GL_COLOR_ATTACHMENT0, GL_RGBA8, _screen, samples);
        glBindFramebuffer(GL_FRAMEBUFFER, _merged.Get());
    } else {
        _samples.Free();
    }
    _filter.AttachPicture(_screen);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
}

void SceneTarget::End()
{
    if (TakesSamples())
        MoveTo(_merged.Get()); // samples merge only into a picture of their own format, and the screen may have another
    if (_hasSmoothEdges && !TakesSamples()) {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        _filter.Draw();
    } else {
        MoveTo(0);
    }
}

void SceneTarget::MoveTo(unsigned framebuffer)
{
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, _screen.x, _screen.y, 0, 0, _screen.x, _screen.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);

    // Spares a phone writing the samples back to its memory.
    const std::array<GLenum, 2> attachments{GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, attachments.size(), attachments.data());
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
}

} // namespace Platform
