#pragma once

#include "platform/graphics/PropertyValues.h"
#include "platform/graphics/gl/Gl.h"
#include "platform/graphics/shaders/Shaders.h"

#include <span>
#include <string>
#include <vector>

namespace Platform {

/// What the frame, and not the material, decides about a shader.
struct ShaderOptions {
    bool IsBatched = false;
    bool Dissolves = false;
    bool HasShadows = true;
    bool HasSoftShadow = false;
    bool HasNightMask = false;
    friend bool operator==(const ShaderOptions&, const ShaderOptions&) = default;
};

/// One view of the scene: the camera's or the sun's.
struct DrawView {
    Mat4 WorldToClip{1};
    Mat4 WorldToShadow{1};
    const PropertyValues* Globals = nullptr;
    ShaderOptions Options;
    int LayerMask = -1;
    bool IsShadowPass = false;
    bool ShowsWhatMoves = true;

    bool Shows(int layer) const { return (LayerMask >> layer & 1) != 0; }
};

/// A shader compiled for one set of keywords, with the named inputs that it turned out to have.
class ShaderVariant {
public:
    static constexpr int ShadowMapUnit = 0;
    static constexpr int CornerShadeUnit = 1;
    static constexpr GLuint ObjectLocation = 6; // of the object's matrix, or of its place in a batch

    struct Input {
        PropertyId Id;
        GLint Location;
        GLenum Type;
    };

    ShaderVariant(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options);

    bool Is(const ShaderSource& source, std::span<const std::string> keywords, ShaderOptions options) const;
    void Use(const DrawView& view, const PropertyValues& material);
    const std::vector<Input>& InstanceInputs() const { return _instanceInputs; }

private:
    const ShaderSource& _source;
    std::vector<std::string> _keywords;
    ShaderOptions _options;
    GlProgram _program;
    GLint _worldToClip = _program.Uniform("uWorldToClip");
    GLint _worldToShadow = _program.Uniform("uWorldToShadow");
    std::vector<Input> _uniforms;
    std::vector<Input> _instanceInputs;
};

/// The material's value, or else the global one.
Vec4 ValueOf(PropertyId id, const PropertyValues& material, const DrawView& view);

} // namespace Platform
