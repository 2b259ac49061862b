#pragma once

#include <span>
#include <string_view>

namespace Platform {

/// In order of drawing. What isn't opaque gives its colour multiplied by its alpha, and writes no depth.
enum class Blending { Opaque, OnGround, Transparent };

/// A shader of the map, in GLSL ES 3.00. A material's keywords are defined as macros.
///
/// The vertex shader is handed `aPosition`, `aNormal`, `aColour` (glow in alpha), and
///     vec3 ToWorld(vec3 position)      vec3 NormalToWorld(vec3 normal)      vec4 ToClip(vec3 world)
///     void EmitLit(vec3 world, vec3 worldNormal, vec4 colourAndGlow)        all that `LitFragment` needs
/// Inputs whose names begin with "_" are filled by name. A `uniform` comes from the material or the global values.
/// An `in` of the vertex shader is instance data: each renderer's own values may override it within one draw.
/// It declares what else it reads of the mesh: `aUv` at location 3, `aBones0` at 4, `aBones1` at 5. Devices promise 16
/// inputs in all, and some count those that nothing reads.
struct ShaderSource {
    std::string_view Name;
    std::string_view Vertex;
    std::string_view Fragment;
    Blending Blend = Blending::Opaque;
    bool CastsShadow = false;
    std::string_view Keyword = {}; // always defined
};

/// What every vertex shader begins with.
extern const std::string_view VertexPrelude;

/// Sky, ground and sun light with the scenery's shadow. The keyword TIMELESS leaves out shadows and the hour.
extern const std::string_view LitFragment;

/// Characters, posed from an animation texture.
extern const std::string_view SkinnedActorVertex;

/// Covers the whole target; drawn as three vertices without attributes.
extern const std::string_view CoveringTriangle;

/// Stands in for every shader that casts a shadow while the shadow map is drawn.
extern const ShaderSource ShadowCasterShader;

/// The shader of materials that name none.
inline constexpr std::string_view StaticMeshShaderName = "StaticMesh";

/// Those that a material can name.
std::span<const ShaderSource> AllShaders();
const ShaderSource* FindShader(std::string_view name);

} // namespace Platform
