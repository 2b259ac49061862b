#include "platform/graphics/drawing/ShaderVariant.h"

#include "platform/graphics/Texture.h"
#include "platform/graphics/drawing/HeightMap.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace Platform {
namespace {

GlProgram Compile(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options)
{
    std::string macros = fmt::format("#define PLAN_REACH {:.1f}\n", HeightMap::Reach);
    const auto define = [&](std::string_view keyword, bool isOn) {
        if (isOn)
            macros += fmt::format("#define {}\n", keyword);
    };
    for (const std::string& keyword : keywords)
        define(keyword, true);
    define(source.Keyword, !source.Keyword.empty());
    define("BATCHED", options.IsBatched);
    define("DISSOLVE", options.Dissolves);
    define("NO_SHADOWS", !options.HasShadows);
    define("SOFT_SHADOW", options.HasSoftShadow);
    define("NIGHT_MASK", options.HasNightMask);
    return GlProgram(source.Name, fmt::format("{}{}{}", macros, VertexPrelude, source.Vertex),
        fmt::format("{}{}", macros, source.Fragment));
}

template <class Describe, class Locate>
std::vector<ShaderVariant::Input> NamedInputs(GLuint program, GLenum kind, Describe describe, Locate locate)
{
    std::vector<ShaderVariant::Input> inputs;
    GLint count = 0;
    glGetProgramiv(program, kind, &count);
    for (GLint index = 0; index < count; ++index) {
        std::array<char, 128> name{};
        GLint size = 0;
        GLenum type = 0;
        describe(program, index, name.size(), nullptr, &size, &type, name.data());
        if (name[0] == '_')
            inputs.push_back({PropertyIdOf(name.data()), locate(program, name.data()), type});
    }
    return inputs;
}

void SetUniform(const ShaderVariant::Input& uniform, const Vec4& value)
{
    switch (uniform.Type) {
    case GL_FLOAT:
        return glUniform1f(uniform.Location, value.x);
    case GL_FLOAT_VEC2:
        return glUniform2fv(uniform.Location, 1, &value.x);
    case GL_FLOAT_VEC3:
        return glUniform3fv(uniform.Location, 1, &value.x);
    default:
        return glUniform4fv(uniform.Location, 1, &value.x);
    }
}

} // namespace

Vec4 ValueOf(PropertyId id, const PropertyValues& material, const DrawView& view)
{
    const Vec4* own = material.Find(id);
    return own ? *own : view.Globals->GetVector(id);
}

ShaderVariant::ShaderVariant(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options)
    : _source(source),
      _keywords(keywords.begin(), keywords.end()),
      _options(options),
      _program(Compile(source, keywords, options)),
      _uniforms(NamedInputs(_program.Name(), GL_ACTIVE_UNIFORMS, glGetActiveUniform, glGetUniformLocation)),
      _instanceInputs(NamedInputs(_program.Name(), GL_ACTIVE_ATTRIBUTES, glGetActiveAttrib, glGetAttribLocation))
{
    _program.Use();
    glUniform1i(_program.Uniform("uShadowMap"), ShadowMapUnit);
    glUniform1i(_program.Uniform("uCornerShade"), CornerShadeUnit);
}

bool ShaderVariant::Is(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options) const
{
    return &source == &_source && options == _options && std::ranges::equal(keywords, _keywords);
}

void ShaderVariant::Use(const DrawView& view, const PropertyValues& material)
{
    _program.Use();
    glUniformMatrix4fv(_worldToClip, 1, GL_FALSE, &view.WorldToClip[0].x);
    glUniformMatrix4fv(_worldToShadow, 1, GL_FALSE, &view.WorldToShadow[0].x);

    int unit = CornerShadeUnit;
    for (const Input& uniform : _uniforms) {
        if (uniform.Type != GL_SAMPLER_2D) {
            SetUniform(uniform, ValueOf(uniform.Id, material, view));
            continue;
        }
        Texture* texture = material.GetTexture(uniform.Id);
        if (!texture)
            texture = view.Globals->GetTexture(uniform.Id);
        (texture ? *texture : Texture::White()).Bind(++unit);
        glUniform1i(uniform.Location, unit);
    }
}

} // namespace Platform
