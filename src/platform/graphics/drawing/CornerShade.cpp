#include "platform/graphics/drawing/CornerShade.h"

#include "platform/graphics/shaders/Shaders.h"

namespace Platform {
namespace {

constexpr int Radius = 5; // texels within which scenery counts

// The farther a thing stands, the less it counts, and the higher it must be to count at all.
constexpr std::string_view HiddenSky = R"glsl(
uniform sampler2DShadow uHeights;
uniform vec2 uDepthOfHeight; // at the ground, and for each metre
out vec4 oHidden;
void main()
{
    vec2 size = vec2(textureSize(uHeights, 0));
    float hidden = 0.0;
    float total = 0.0;
    for (float y = -3.5; y < 4.0; y += 1.75) {
        for (float x = -3.5; x < 4.0; x += 1.75) {
            float away = length(vec2(x, y));
            float weight = exp(-away * away / 14.0);
            float depth = uDepthOfHeight.x + uDepthOfHeight.y * (0.15 + 0.12 * away);
            hidden += weight * (1.0 - textureLod(uHeights, vec3((gl_FragCoord.xy + vec2(x, y)) / size, depth), 0.0));
            total += weight;
        }
    }
    oHidden = vec4(hidden / total);
}
)glsl";

} // namespace

CornerShade::CornerShade() : _program("CornerShade", CoveringTriangle, HiddenSky)
{
    CreateDrawableTexture(_texture, _framebuffer, GL_COLOR_ATTACHMENT0, GL_R8, Resolution);
}

void CornerShade::Update()
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    const glm::ivec4 changed = _heights.RedrawnTexels() + Radius * glm::ivec4(-1, -1, 2, 2);
    glViewport(changed.x, changed.y, changed.z, changed.w);

    constexpr float range = HeightMap::Highest - HeightMap::Lowest;
    _program.Use();
    glUniform2f(_program.Uniform("uDepthOfHeight"), HeightMap::Highest / range, -1 / range);
    _heights.Bind(0);
    glBindVertexArray(_vertexArray.Get());
    glDisable(GL_BLEND);
    glFrontFace(GL_CCW);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void CornerShade::Bind(int unit)
{
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _texture.Get());
}

} // namespace Platform
