#include "platform/graphics/shaders/Shaders.h"

namespace Platform {

// With neither keyword it draws the bind pose.
const std::string_view SkinnedActorVertex = R"glsl(
layout(location = 4) in vec4 aBones0;
layout(location = 5) in vec4 aBones1;
uniform highp sampler2D _AnimTexture;
in float _IsAnim;
in float _IsAnimBlend;
in vec2 _MinMaxPosBounds;
in float _AnimFrameStartIndex;
in float _NextAnimFrameStartIndex;
in float _AnimBlendProgress;
in vec4 _OwnColours; // of skin, hair and shirt, 8 bits a channel; 0: the model's

vec4 Texel(int index)
{
    int width = textureSize(_AnimTexture, 0).x;
    int row = index / width;
    return texelFetch(_AnimTexture, ivec2(index - row * width, row), 0);
}

// A bone's matrix lies in three texels, a row each, with the move as a share of the bounds.
mat3x4 Bone(float frameStart, float bone)
{
    int first = int(frameStart) + int(bone) * 3;
    mat3x4 rows = mat3x4(Texel(first), Texel(first + 1), Texel(first + 2));
    for (int row = 0; row < 3; ++row)
        rows[row].w = mix(_MinMaxPosBounds.x, _MinMaxPosBounds.y, rows[row].w);
    return rows;
}

mat3x4 Pose(float frameStart)
{
    mat3x4 rows = Bone(frameStart, aBones0.x) * aBones0.y;
    if (aBones0.y < 1.0) {
        rows += Bone(frameStart, aBones0.z) * aBones0.w + Bone(frameStart, aBones1.x) * aBones1.y
            + Bone(frameStart, aBones1.z) * aBones1.w;
    }
    return rows;
}

// A vertex that follows one bone alone names its part in place of the second.
vec4 OwnColour()
{
    int part = aBones0.y < 1.0 ? 0 : int(aBones0.z);
    float own = part == 0 ? 0.0 : _OwnColours[part - 1];
    if (own == 0.0)
        return aColour;
    return vec4(mod(floor(own / vec3(65536.0, 256.0, 1.0)), 256.0) / 255.0, aColour.a);
}

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    if (_IsAnim > 0.5) {
#if defined(ENABLE_GPU_SKINNING)
        mat3x4 rows = Pose(_AnimFrameStartIndex);
        if (_IsAnimBlend > 0.5)
            rows += (Pose(_NextAnimFrameStartIndex) - rows) * _AnimBlendProgress;
        position = vec4(position, 1.0) * rows;
        normal = vec4(normal, 0.0) * rows;
#elif defined(ENABLE_VERTEX_ANIMATION)
        position = mix(_MinMaxPosBounds.xxx, _MinMaxPosBounds.yyy, Texel(int(_AnimFrameStartIndex) + gl_VertexID).xyz);
#endif
    }
    EmitLit(ToWorld(position), NormalToWorld(normal), OwnColour());
}
)glsl";

} // namespace Platform
