#include "platform/graphics/drawing/ShadowMap.h"

#include "platform/graphics/gl/Gl.h"

#include <glm/gtc/matrix_transform.hpp>

#include <utility>

namespace Platform {
namespace {

constexpr float Reach = 80; // metres from the origin
constexpr float Lowest = -4;
constexpr float Highest = 60;
constexpr int Border = 2; // texels that stay empty, so that all beyond the map lies in the sun

Mat4 ProjectOntoGround(const Vec3& towardsSun)
{
    const Mat4 alongSunbeams(Vec4(1, 0, 0, 0), Vec4(-towardsSun.x / towardsSun.y, -towardsSun.z / towardsSun.y, -1, 0),
        Vec4(0, 1, 0, 0), Vec4(0, 0, 0, 1));
    return glm::orthoLH_NO(-Reach, Reach, -Reach, Reach, -Highest, -Lowest) * alongSunbeams;
}

} // namespace

ShadowMap::ShadowMap(const Vec3& towardsSun) : _worldToShadow(ProjectOntoGround(towardsSun))
{
    glBindTexture(GL_TEXTURE_2D, _texture.Get());
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, Resolution, Resolution);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);

    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _texture.Get(), 0);
    const GLenum noColour = GL_NONE;
    glDrawBuffers(1, &noColour);
    glClear(GL_DEPTH_BUFFER_BIT);
    InvalidateAll();
}

void ShadowMap::Invalidate(const Bounds& world)
{
    _outdated.Include(world.Transformed(_worldToShadow));
}

void ShadowMap::InvalidateAll()
{
    _outdated = {Vec3(-1), Vec3(1)};
}

std::optional<Frustum> ShadowMap::BeginRedraw()
{
    const Bounds outdated = std::exchange(_outdated, {});
    if (outdated.IsEmpty())
        return std::nullopt;

    constexpr float half = Resolution / 2;
    const auto inside = [](Vec2 texel) { return glm::clamp(texel, Vec2(Border), Vec2(Resolution - Border)); };
    const Vec2 low = inside(glm::floor((Vec2(outdated.Min) + 1.0f) * half) - 1.0f);
    const Vec2 high = inside(glm::ceil((Vec2(outdated.Max) + 1.0f) * half) + 1.0f);
    if (low.x >= high.x || low.y >= high.y)
        return std::nullopt;

    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    glViewport(0, 0, Resolution, Resolution);
    glEnable(GL_SCISSOR_TEST);
    const glm::ivec4 box(low, high - low);
    glScissor(box.x, box.y, box.z, box.w);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);

    const Vec2 from = low / half - 1.0f;
    const Vec2 to = high / half - 1.0f;
    return Frustum::Of(glm::orthoLH_NO(from.x, to.x, from.y, to.y, -1.0f, 1.0f) * _worldToShadow);
}

void ShadowMap::EndRedraw()
{
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void ShadowMap::Bind(int unit)
{
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _texture.Get());
}

} // namespace Platform
