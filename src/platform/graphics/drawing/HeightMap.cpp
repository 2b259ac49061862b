#include "platform/graphics/drawing/HeightMap.h"

#include "platform/graphics/gl/Gl.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>

namespace Platform {
namespace {

constexpr int Border = 8; // texels that stay empty, so that all beyond the map lies in the light
constexpr size_t MostPatches = 8; // each costs a walk over the scene

float AreaOf(const Rect& patch)
{
    return patch.Size().x * patch.Size().y;
}

Rect Around(const Rect& a, const Rect& b)
{
    return {glm::min(a.Min, b.Min), glm::max(a.Max, b.Max)};
}

Mat4 AlongBeams(const Vec3& towardsLight)
{
    const Vec3 perMetreUp = towardsLight / towardsLight.y;
    return {Vec4(1, 0, 0, 0), Vec4(-perMetreUp.x, -perMetreUp.z, -1, 0), Vec4(0, 1, 0, 0), Vec4(0, 0, 0, 1)};
}

} // namespace

void CreateDrawableTexture(GlName& texture, GlName& framebuffer, GLenum attachment, GLenum format, int resolution)
{
    glBindTexture(GL_TEXTURE_2D, texture.Get());
    glTexStorage2D(GL_TEXTURE_2D, 1, format, resolution, resolution);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);

    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Get());
    glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, GL_TEXTURE_2D, texture.Get(), 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

HeightMap::HeightMap(const Vec3& towardsLight, int resolution)
    : _worldToMap(glm::orthoLH_NO(-Reach, Reach, -Reach, Reach, -Highest, -Lowest) * AlongBeams(towardsLight)),
      _resolution(resolution)
{
    CreateDrawableTexture(_texture, _framebuffer, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT16, resolution);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    _outdated.reserve(MostPatches);
    InvalidateAll();
}

void HeightMap::Invalidate(const Bounds& world)
{
    if (world.IsEmpty())
        return;
    const Bounds clip = world.Transformed(_worldToMap);
    const float half = _resolution / 2.0f;
    const auto inside = [&](Vec2 texel) { return glm::clamp(texel, Vec2(Border), Vec2(_resolution - Border)); };
    const Rect patch{inside(glm::floor((Vec2(clip.Min) + 1.0f) * half) - 1.0f),
        inside(glm::ceil((Vec2(clip.Max) + 1.0f) * half) + 1.0f)};
    if (!(AreaOf(patch) > 0))
        return;

    const auto wasteOfJoining = [&](const Rect& other) {
        return AreaOf(Around(patch, other)) - AreaOf(patch) - AreaOf(other);
    };
    const auto best = std::ranges::min_element(_outdated, {}, wasteOfJoining);
    if (_outdated.size() == MostPatches || (best != _outdated.end() && wasteOfJoining(*best) <= AreaOf(patch)))
        *best = Around(*best, patch);
    else
        _outdated.push_back(patch);
}

void HeightMap::InvalidateAll()
{
    _outdated.assign(1, {Vec2(Border), Vec2(_resolution - Border)});
}

std::optional<Frustum> HeightMap::BeginRedraw()
{
    if (_outdated.empty())
        return std::nullopt;
    const auto [low, high] = _outdated.back();
    _outdated.pop_back();

    _redrawn = {low, high - low};
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer.Get());
    glViewport(0, 0, _resolution, _resolution);
    glEnable(GL_SCISSOR_TEST);
    glScissor(_redrawn.x, _redrawn.y, _redrawn.z, _redrawn.w);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);

    const float half = _resolution / 2.0f;
    const Vec2 from = low / half - 1.0f;
    const Vec2 to = high / half - 1.0f;
    return Frustum::Of(glm::orthoLH_NO(from.x, to.x, from.y, to.y, -1.0f, 1.0f) * _worldToMap);
}

void HeightMap::EndRedraw()
{
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void HeightMap::Bind(int unit)
{
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _texture.Get());
}

} // namespace Platform
