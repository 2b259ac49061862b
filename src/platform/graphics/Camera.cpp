/*
 * Keeps the enabled cameras in two shared lists and converts points between world, viewport and
 * screen. Components join their list when enabled and leave it when disabled; Main and Leading
 * search these lists. FollowVirtualCamera copies a lens and a pose into the real camera, so it has
 * to run before that frame's conversions and drawing. The projection and the point conversions all
 * take their extents from HalfViewAt, which keeps what is drawn and what is picked in agreement.
 */
#include "platform/graphics/Camera.h"

#include "platform/core/RunState.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/scene/SceneObject.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>

namespace Platform {
namespace {

struct WorkingCameras {
    std::vector<Camera*> Real;
    std::vector<VirtualCamera*> Virtual; // the one raised last at the end
};

} // namespace

Camera* Camera::Main()
{
    for (Camera* camera : RunState<WorkingCameras>().Real) {
        if (camera->IsMain)
            return camera;
    }
    return nullptr;
}

// The span views the list itself, so don't hold it while cameras are enabled or disabled.
std::span<Camera* const> Camera::Working()
{
    return RunState<WorkingCameras>().Real;
}

void Camera::Enabled()
{
    RunState<WorkingCameras>().Real.push_back(this);
}

void Camera::Disabled()
{
    std::erase(RunState<WorkingCameras>().Real, this);
}

Vec2 Camera::ScreenSize() const
{
    return Target ? Target->Size() : Graphics::Current().ScreenSize();
}

int Camera::PixelWidth() const
{
    return static_cast<int>(ScreenSize().x);
}

int Camera::PixelHeight() const
{
    return static_cast<int>(ScreenSize().y);
}

Vec3 Camera::Forward() const
{
    return Object().Forward();
}

Vec2 Camera::HalfViewAt(float distance) const
{
    // An orthographic view has the same extent at every distance. With size 5 on 1080 by 1920
    // pixels, the half view is 2.8125 by 5 metres.
    const float halfHeight =
        Lens.Orthographic ? Lens.OrthographicSize : distance * std::tan(glm::radians(Lens.FieldOfView) / 2);
    const Vec2 screen = ScreenSize();
    return {halfHeight * screen.x / screen.y, halfHeight};
}

Mat4 Camera::WorldToClip() const
{
    const Vec2 half = HalfViewAt(Lens.Near);
    const Mat4 projection = Lens.Orthographic
        ? glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, Lens.Near, Lens.Far)
        : glm::frustumLH_NO(-half.x, half.x, -half.y, half.y, Lens.Near, Lens.Far);
    // Read from the right: move the camera to the origin, undo its rotation, then project.
    return glm::translate(projection * glm::mat4_cast(glm::inverse(Object().Rotation())), -Object().Position());
}

Vec3 Camera::WorldToViewport(const Vec3& world) const
{
    const Vec3 seen = glm::inverse(Object().Rotation()) * (world - Object().Position());
    // The division gives -1 to 1 between the edges, then 0 to 1. Behind a perspective camera z is
    // negative and x and y come out mirrored, so check z first.
    return {Vec2(seen) / HalfViewAt(seen.z) * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::WorldToScreen(const Vec3& world) const
{
    return WorldToViewport(world) * Vec3(ScreenSize(), 1);
}

Vec3 Camera::ViewportToWorld(const Vec3& viewport) const
{
    const Vec3 seen((Vec2(viewport) * 2.0f - 1.0f) * HalfViewAt(viewport.z), viewport.z);
    return Object().Position() + Object().Rotation() * seen;
}

Ray Camera::ViewportToRay(Vec2 viewport) const
{
    const Vec3 origin = ViewportToWorld({viewport, Lens.Near});
    // Orthographic rays are parallel; perspective rays fan out from the camera's position, which
    // needs a Near above 0 to give a direction.
    return {origin, Lens.Orthographic ? Forward() : glm::normalize(origin - Object().Position())};
}

Ray Camera::ScreenToRay(Vec2 screen) const
{
    return ViewportToRay(screen / ScreenSize());
}

Vec3 Camera::ScreenToGround(Vec2 screen, float groundHeight) const
{
    const Ray ray = ScreenToRay(screen);
    const Vec3 point = ray.OnPlane({0, groundHeight, 0}, {0, 1, 0}).value_or(ray.Origin);
    return {point.x, groundHeight, point.z};
}

void Camera::FollowVirtualCamera()
{
    if (const VirtualCamera* leading = VirtualCamera::Leading()) {
        Lens = leading->Lens;
        Object().SetPlace(leading->Object().Position(), leading->Object().Rotation());
    }
}

VirtualCamera* VirtualCamera::Leading()
{
    VirtualCamera* leading = nullptr;
    for (VirtualCamera* camera : RunState<WorkingCameras>().Virtual) {
        // Equal priorities go to the later entry, so the order of the list matters.
        if (!leading || camera->_priority >= leading->_priority)
            leading = camera;
    }
    return leading;
}

void VirtualCamera::SetPriority(int priority)
{
    _priority = priority;
    auto& working = RunState<WorkingCameras>().Virtual;
    // Going to the end wins ties, even if the number is unchanged. A camera that isn't in the list
    // just stores its priority.
    if (std::erase(working, this) > 0)
        working.push_back(this);
}

void VirtualCamera::Enabled()
{
    RunState<WorkingCameras>().Virtual.push_back(this);
}

void VirtualCamera::Disabled()
{
    std::erase(RunState<WorkingCameras>().Virtual, this);
}

} // namespace Platform
