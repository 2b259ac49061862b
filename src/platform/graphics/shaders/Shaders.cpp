#include "platform/graphics/shaders/Shaders.h"

#include <algorithm>
#include <array>

namespace Platform {

const std::string_view VertexPrelude = R"glsl(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec4 aColour;

#ifdef BATCHED
layout(location = 6) in float aObject;
layout(std140) uniform Objects { vec4 uObjects[900]; };
mat4x3 ObjectToWorld()
{
    int first = int(aObject) * 3;
    return mat4x3(uObjects[first], uObjects[first + 1], uObjects[first + 2]);
}
#else
layout(location = 6) in vec4 aMatrix0;
layout(location = 7) in vec4 aMatrix1;
layout(location = 8) in vec4 aMatrix2;
mat4x3 ObjectToWorld() { return mat4x3(aMatrix0, aMatrix1, aMatrix2); }
#endif

uniform mat4 uWorldToClip;
uniform mat4 uWorldToShadow;
uniform vec4 _SunDirection, _SunLight, _SkyLight, _GroundLight;
uniform vec4 _NightColor;

// Centroid: with smooth edges, a sliver of a triangle would otherwise be coloured from far outside itself.
centroid out vec4 vColour;
centroid out vec3 vSunColour;
centroid out vec3 vShadowPlace;
centroid out vec3 vWorld;
out vec2 vUv;
#ifdef DISSOLVE
in float _FadeAmount;
out vec4 vDissolve; // the place in the mesh, and the amount
#endif

vec3 ToWorld(vec3 position) { return ObjectToWorld() * vec4(position, 1.0); }
vec4 ToClip(vec3 world) { return uWorldToClip * vec4(world, 1.0); }

// The cofactors keep normals upright under uneven scale; the sign keeps them outward in a mirror.
vec3 NormalToWorld(vec3 normal)
{
    mat3 m = mat3(ObjectToWorld());
    mat3 cofactors = mat3(cross(m[1], m[2]), cross(m[2], m[0]), cross(m[0], m[1]));
    return normalize(cofactors * normal) * sign(dot(m[0], cofactors[0]));
}

void EmitLit(vec3 world, vec3 normal, vec4 colour)
{
#ifdef TIMELESS
    vec3 lit = colour.rgb * (1.0 - colour.a);
#else
    vec3 lit = colour.rgb * (1.0 - colour.a) * _NightColor.rgb;
#endif
    vec3 ambient = mix(_GroundLight.rgb, _SkyLight.rgb, normal.y * 0.5 + 0.5);
    vColour = vec4(lit * ambient + colour.rgb * colour.a, 1.0 - colour.a);
    vSunColour = lit * _SunLight.rgb * max(dot(normal, _SunDirection.xyz), 0.0);

    // Looked up a little off the surface, which would otherwise shade itself.
    vShadowPlace = (uWorldToShadow * vec4(world + normal * vec3(0.1, 0.03, 0.1), 1.0)).xyz * 0.5 + 0.5;
    vWorld = world;
#ifdef DISSOLVE
    vDissolve = vec4(aPosition, _FadeAmount);
#endif
    gl_Position = ToClip(world);
}
)glsl";

const std::string_view LitFragment = R"glsl(
uniform sampler2DShadow uShadowMap;
uniform sampler2D uCornerShade;
uniform sampler2D _MaskMap;
uniform vec4 _NightColor, _WorldPosOffset;
uniform float _NightRatio, _MaskHalfLength;
centroid in vec4 vColour; // alpha: the share that doesn't glow
centroid in vec3 vSunColour;
centroid in vec3 vShadowPlace;
centroid in vec3 vWorld;
#ifdef DISSOLVE
in vec4 vDissolve;
#endif
out vec4 oColour;

float SunAt(float x, float y)
{
    return textureLod(uShadowMap, vShadowPlace + vec3(x, y, 0.0) / (2.0 * PLAN_REACH), 0.0);
}

void main()
{
#if defined(TIMELESS) || defined(NO_SHADOWS)
    vec3 colour = vColour.rgb + vSunColour;
#else
#ifdef SOFT_SHADOW
    float sun = 0.25 * (SunAt(-0.055, -0.055) + SunAt(0.055, -0.055) + SunAt(-0.055, 0.055) + SunAt(0.055, 0.055));
#else
    float sun = SunAt(0.0, 0.0);
#endif
    vec3 colour = vColour.rgb + vSunColour * sun;

    float hiddenSky = textureLod(uCornerShade, vWorld.xz / (2.0 * PLAN_REACH) + 0.5, 0.0).r;
    float nearGround = clamp(1.0 - vWorld.y / 1.1, 0.0, 1.0);
    colour *= 1.0 - 0.14 * hiddenSky * (2.0 - hiddenSky) * nearGround * nearGround * vColour.a;
#ifdef NIGHT_MASK
    float lamplight = texture(_MaskMap, (vWorld.xz - _WorldPosOffset.xz) / (2.0 * _MaskHalfLength) + 0.5).r;
    colour /= mix(vec3(1.0), _NightColor.rgb, lamplight * _NightRatio * vColour.a);
#endif
#endif
#ifdef DISSOLVE
    // Holes grow out of soft waves, with a rim of lamplight.
    vec3 waves = sin(vDissolve.xyz * 37.0 + 1.6 * sin(vDissolve.yzx * 23.0));
    float left = vDissolve.w * 1.1 - (0.5 + (waves.x + waves.y + waves.z) / 6.1);
    if (left < 0.0)
        discard;
    colour = mix(vec3(1.0, 0.89, 0.61), colour, smoothstep(0.03, 0.1, left));
#endif
    oColour = vec4(colour, 1.0);
}
)glsl";

const std::string_view CoveringTriangle = R"glsl(
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0); }
)glsl";

namespace {

constexpr std::string_view StaticMeshVertex = R"glsl(
void main() { EmitLit(ToWorld(aPosition), NormalToWorld(aNormal), aColour); }
)glsl";

constexpr std::string_view TintedMeshVertex = R"glsl(
in vec4 _BaseColor;
void main() { EmitLit(ToWorld(aPosition), NormalToWorld(aNormal), aColour * vec4(_BaseColor.rgb, 1.0)); }
)glsl";

constexpr std::string_view PlaceOnlyVertex = R"glsl(
void main() { gl_Position = ToClip(ToWorld(aPosition)); }
)glsl";

constexpr std::string_view TintedVertex = R"glsl(
layout(location = 3) in vec2 aUv;
in vec4 _BaseColor;
void main()
{
    vColour = _BaseColor;
    vUv = aUv;
    gl_Position = ToClip(ToWorld(aPosition));
}
)glsl";

// Cells are counted from the picture's top, where its first row of texels lies.
constexpr std::string_view FlipBookVertex = R"glsl(
layout(location = 3) in vec2 aUv;
void main()
{
    vColour = vec4(_NightColor.rgb, 1.0);
    vUv = vec2(aUv.x, 1.0 - aUv.y);
    gl_Position = ToClip(ToWorld(aPosition));
}
)glsl";

// It breathes _Breath_Rate times a second, and is gone _FadeDist metres from its object.
constexpr std::string_view GlowVertex = R"glsl(
layout(location = 3) in vec2 aUv;
in vec4 _Color;
in float _Breath_Rate;
in float _FadeDist;
uniform float _Time;
out vec3 vReach;
void main()
{
    vec3 world = ToWorld(aPosition);
    float breath = 0.7 + 0.3 * cos(6.2831853 * _Breath_Rate * _Time);
    vReach = _FadeDist > 0.0 ? (world - ToWorld(vec3(0.0))) / _FadeDist : vec3(0.0);
    vColour = _Color * vec4(1.0, 1.0, 1.0, breath);
#ifdef PARTICLES
    vColour *= aColour;
#endif
    vUv = aUv;
    gl_Position = ToClip(world);
}
)glsl";

// What isn't lit: a colour, shaped by a picture, as a dot, or as a spot without an edge.
constexpr std::string_view UnlitFragment = R"glsl(
uniform sampler2D _BaseMap;
centroid in vec4 vColour;
in vec2 vUv;
#if defined(GLOW) || defined(PARTICLES)
in vec3 vReach;
#endif
out vec4 oColour;
void main()
{
    oColour = vec4(vColour.rgb, 1.0) * vColour.a;
#if defined(GLOW) || defined(PARTICLES)
    oColour *= max(1.0 - length(vReach), 0.0);
#endif
    float radius = length(vUv * 2.0 - 1.0);
#if defined(PICTURE)
    oColour *= texture(_BaseMap, vUv);
#elif defined(PARTICLES)
    oColour *= 1.0 - smoothstep(0.8, 1.0, radius);
#elif defined(SPOT)
    oColour *= 1.0 - smoothstep(0.25, 1.0, radius);
#endif
}
)glsl";

} // namespace

const ShaderSource ShadowCasterShader{"ShadowCaster", PlaceOnlyVertex, "void main() { }"};

std::span<const ShaderSource> AllShaders()
{
    static const std::array shaders{
        ShaderSource{StaticMeshShaderName, StaticMeshVertex, LitFragment, Blending::Opaque, /*CastsShadow=*/true},
        ShaderSource{"TintedMesh", TintedMeshVertex, LitFragment, Blending::Opaque, false, "TIMELESS"},
        ShaderSource{"SkinnedActor", SkinnedActorVertex, LitFragment},
        ShaderSource{"Highlight", TintedVertex, UnlitFragment, Blending::Transparent},
        ShaderSource{"BlobShadow", TintedVertex, UnlitFragment, Blending::OnGround, false, "SPOT"},
        ShaderSource{"FlipBook", FlipBookVertex, UnlitFragment, Blending::Transparent, false, "PICTURE"},
        ShaderSource{"Glow", GlowVertex, UnlitFragment, Blending::Transparent, false, "GLOW"},
        ShaderSource{"Particles", GlowVertex, UnlitFragment, Blending::Transparent, false, "PARTICLES"},
    };
    return shaders;
}

const ShaderSource* FindShader(std::string_view name)
{
    const auto found = std::ranges::find(AllShaders(), name, &ShaderSource::Name);
    return found == AllShaders().end() ? nullptr : &*found;
}

} // namespace Platform
