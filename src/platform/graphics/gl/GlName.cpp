#include "platform/graphics/gl/GlName.h"

#include <GLES3/gl3.h>

namespace Platform {
namespace {

// Counts the displays of the process, because names outlive the host that made them.
uint32_t presentDevice = 1;

} // namespace

bool GlName::Exists() const
{
    return _device == presentDevice;
}

unsigned GlName::Get()
{
    if (Exists())
        return _name;

    _device = presentDevice;
    switch (_kind) {
    case Kind::Buffer:
        glGenBuffers(1, &_name);
        break;
    case Kind::Texture:
        glGenTextures(1, &_name);
        break;
    case Kind::VertexArray:
        glGenVertexArrays(1, &_name);
        break;
    case Kind::Framebuffer:
        glGenFramebuffers(1, &_name);
        break;
    case Kind::Renderbuffer:
        glGenRenderbuffers(1, &_name);
        break;
    case Kind::Program:
        _name = glCreateProgram();
        break;
    }
    return _name;
}

void GlName::Free()
{
    if (!Exists())
        return;

    _device = 0;
    switch (_kind) {
    case Kind::Buffer:
        return glDeleteBuffers(1, &_name);
    case Kind::Texture:
        return glDeleteTextures(1, &_name);
    case Kind::VertexArray:
        return glDeleteVertexArrays(1, &_name);
    case Kind::Framebuffer:
        return glDeleteFramebuffers(1, &_name);
    case Kind::Renderbuffer:
        return glDeleteRenderbuffers(1, &_name);
    case Kind::Program:
        return glDeleteProgram(_name);
    }
}

void GlName::ForgetAll()
{
    ++presentDevice;
}

} // namespace Platform
