#include "platform/graphics/gl/Gl.h"

#include <fmt/format.h>

#include <array>
#include <stdexcept>
#include <utility>

namespace Platform {
namespace {

constexpr std::string_view Opening = "#version 300 es\n"
                                     "precision highp float;\n"
                                     "precision highp int;\n"
                                     "precision highp sampler2D;\n"
                                     "precision highp sampler2DShadow;\n";

int drawCallCount = 0;
bool holdsCompiler = false;

GLuint AttachShader(GLuint program, GLenum kind, std::string_view name, std::string_view source)
{
    const GLuint shader = glCreateShader(kind);
    const std::array texts{Opening.data(), source.data()};
    const std::array lengths{static_cast<GLint>(Opening.size()), static_cast<GLint>(source.size())};
    glShaderSource(shader, texts.size(), texts.data(), lengths.data());
    glCompileShader(shader);

    GLint compiled = GL_FALSE;
    std::array<char, 2048> message{};
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    glGetShaderInfoLog(shader, message.size(), nullptr, message.data());
    glAttachShader(program, shader);
    glDeleteShader(shader); // it goes once it is detached, or with the program
    if (!compiled)
        throw std::runtime_error(fmt::format("Shader {} doesn't compile: {}", name, message.data()));
    return shader;
}

} // namespace

GlProgram::GlProgram(std::string_view name, std::string_view vertex, std::string_view fragment)
{
    holdsCompiler = true;
    const std::array shaders{
        AttachShader(Name(), GL_VERTEX_SHADER, name, vertex), AttachShader(Name(), GL_FRAGMENT_SHADER, name, fragment)};
    glLinkProgram(Name());

    GLint linked = GL_FALSE;
    glGetProgramiv(Name(), GL_LINK_STATUS, &linked);
    if (!linked) {
        std::array<char, 2048> message{};
        glGetProgramInfoLog(Name(), message.size(), nullptr, message.data());
        throw std::runtime_error(fmt::format("Shader {} doesn't link: {}", name, message.data()));
    }
    for (const GLuint shader : shaders)
        glDetachShader(Name(), shader);
}

void ReleaseShaderCompiler()
{
    if (std::exchange(holdsCompiler, false))
        glReleaseShaderCompiler();
}

bool IsSoftwareRenderer()
{
    return std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
}

void PointAttribute(GLuint location, int components, GLenum type, size_t stride, size_t offset, GLuint divisor)
{
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, components, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride),
        reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(location, divisor);
}

void DrawTriangles(size_t firstIndex, size_t indexCount, size_t instances)
{
    ++drawCallCount;
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(indexCount), GL_UNSIGNED_INT,
        reinterpret_cast<const void*>(firstIndex * sizeof(GLuint)), static_cast<GLsizei>(instances));
}

int TakeDrawCallCount()
{
    return std::exchange(drawCallCount, 0);
}

} // namespace Platform
