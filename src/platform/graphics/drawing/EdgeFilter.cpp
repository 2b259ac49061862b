#include "platform/graphics/drawing/EdgeFilter.h"

#include "platform/graphics/shaders/Shaders.h"

namespace Platform {
namespace {

// A slanting edge comes as steps, one pixel high. From where a step ends on both sides follows how much of the pixel
// lies beyond the true edge, and that share of its neighbour is mixed in.
constexpr std::string_view SmoothSteps = R"glsl(
uniform sampler2D uPicture;
out vec4 oColour;

vec2 texel;
vec3 Between(vec2 pixel) { return textureLod(uPicture, pixel * texel, 0.0).rgb; }

// Green is what the eye takes for brightness.
float Light(int x, int y)
{
    ivec2 pixel = clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), textureSize(uPicture, 0) - 1);
    return texelFetch(uPicture, pixel, 0).g;
}

void main()
{
    texel = 1.0 / vec2(textureSize(uPicture, 0));
    float here = Light(0, 0);
    float left = Light(-1, 0), right = Light(1, 0), below = Light(0, -1), above = Light(0, 1);
    float brightest = max(here, max(max(left, right), max(below, above)));
    float contrast = brightest - min(here, min(min(left, right), min(below, above)));
    bool isEdge = contrast > max(0.04, 0.12 * brightest);

    bool isLevel = abs(below + above - 2.0 * here) >= abs(left + right - 2.0 * here);
    float before = isLevel ? below : left, after = isLevel ? above : right;
    bool isAfter = abs(after - here) >= abs(before - here);
    float beyond = isAfter ? after : before;
    vec2 along = isLevel ? vec2(1, 0) : vec2(0, 1);
    vec2 across = isAfter ? along.yx : -along.yx;

    vec2 border = gl_FragCoord.xy + 0.5 * across;
    float middle = 0.5 * (here + beyond), end = 0.25 * abs(here - beyond);
    float back = 1.0, ahead = 1.0, atBack, atAhead;
    for (float stride = 1.5; stride < 4.0; ++stride) {
        atBack = Between(border - back * along).g - middle;
        atAhead = Between(border + ahead * along).g - middle;
        bool endsBack = abs(atBack) >= end, endsAhead = abs(atAhead) >= end;
        if (!isEdge || (endsBack && endsAhead))
            break;
        back += endsBack ? 0.0 : stride;
        ahead += endsAhead ? 0.0 : stride;
    }
    bool isCut = ((back < ahead ? atBack : atAhead) < 0.0) != (here < middle);
    float share = isCut ? 0.5 - min(back, ahead) / (back + ahead) : 0.0;

    // A speck is what is left of something thinner than a pixel.
    float speck = abs(0.25 * (left + right + below + above) - here) / max(contrast, 0.01);
    share = max(share, 0.5 * smoothstep(0.5, 1.0, speck));
    oColour = vec4(Between(gl_FragCoord.xy + (isEdge ? share : 0.0) * across), 1.0);
}
)glsl";

} // namespace

EdgeFilter::EdgeFilter() : _program("EdgeFilter", CoveringTriangle, SmoothSteps)
{
}

void EdgeFilter::AttachPicture(PixelSize size)
{
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _picture.Get());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _picture.Get(), 0);
}

void EdgeFilter::Draw()
{
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _picture.Get());
    glBindVertexArray(_vertexArray.Get());
    _program.Use();
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace Platform
