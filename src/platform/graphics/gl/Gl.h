#pragma once

#include "platform/graphics/gl/GlName.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <span>
#include <string_view>

/// Helpers for the few files of the platform layer that draw. Use them only while a frame is being drawn.
namespace Platform {

/// A linked pair of shaders. The sources come without version line and default precisions.
class GlProgram {
public:
    /// Throws with the driver's message when they don't compile.
    GlProgram(std::string_view name, std::string_view vertex, std::string_view fragment);

    GLuint Name() { return _program.Get(); }
    void Use() { glUseProgram(Name()); }
    GLint Uniform(const char* name) { return glGetUniformLocation(Name(), name); }

private:
    GlName _program{GlName::Kind::Program};
};

class GlBuffer {
public:
    explicit GlBuffer(GLenum target = GL_ARRAY_BUFFER) : _target(target) { }

    void Bind() { glBindBuffer(_target, _buffer.Get()); }

    /// Binds the buffer and replaces all that it holds.
    template <class Range> void Fill(const Range& values)
    {
        const auto bytes = std::as_bytes(std::span(values));
        Bind();
        glBufferData(_target, static_cast<GLsizeiptr>(bytes.size()), bytes.data(), GL_DYNAMIC_DRAW);
    }

private:
    GLenum _target;
    GlName _buffer{GlName::Kind::Buffer};
};

/// Gives back the megabytes that the driver's compiler keeps when it has made a program. The next one brings it back.
void ReleaseShaderCompiler();

bool IsSoftwareRenderer();

/// Switches an attribute on and points it into the bound array buffer. Bytes are read as 0 to 1.
void PointAttribute(GLuint location, int components, GLenum type, size_t stride, size_t offset, GLuint divisor = 0);

/// Draws from the bound buffer of 32-bit indices, and counts the call for `Graphics::DrawCalls`.
void DrawTriangles(size_t firstIndex, size_t indexCount, size_t instances = 1);

/// The calls of `DrawTriangles` since this was last asked.
int TakeDrawCallCount();

} // namespace Platform
