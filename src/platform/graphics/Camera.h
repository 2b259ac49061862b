#pragma once

#include "platform/graphics/Geometry.h"
#include "platform/scene/Component.h"

#include <span>

namespace Platform {

class RenderTexture;

struct Lens {
    bool Orthographic = true;
    float OrthographicSize = 5; // half the visible height, in metres
    float FieldOfView = 60; // vertical, in degrees
    float Near = 0.3f;
    float Far = 300;

    /// The size, or the field of view of a perspective lens.
    float Zoom() const { return Orthographic ? OrthographicSize : FieldOfView; }

    template <class F> void Fields(F& f) { FIELDS(f, Orthographic, OrthographicSize, FieldOfView, Near, Far); }
};

/// Looks along its object's forward axis and covers the whole screen, or its target.
/// Screen points are pixels from the bottom left corner; viewport points run from 0 to 1.
class Camera : public Component {
public:
    static constexpr Colour Meadow{0.76f, 0.835f, 0.66f, 1};

    Platform::Lens Lens;
    bool IsMain = true; // the main camera draws the scene and follows the virtual cameras
    int CullingMask = -1; // bit n: layer n is shown
    Colour Background = Meadow;
    Ref<RenderTexture> Target; // of a camera that isn't the main one: it draws there in every frame, without shadows

    template <class F> void Fields(F& f)
    {
        Lens.Fields(f);
        FIELDS(f, IsMain, CullingMask, Background);
    }

    /// The working main camera, if there is one.
    static Camera* Main();
    static std::span<Camera* const> Working();

    bool Shows(int layer) const { return (CullingMask >> layer & 1) != 0; }
    int PixelWidth() const;
    int PixelHeight() const;
    Vec3 Forward() const;
    Mat4 WorldToClip() const;

    // The z of screen and viewport points is the distance before the camera, in metres.
    Vec3 WorldToViewport(const Vec3& world) const;
    Vec3 WorldToScreen(const Vec3& world) const;
    Vec3 ViewportToWorld(const Vec3& viewport) const;
    Ray ViewportToRay(Vec2 viewport) const;
    Ray ScreenToRay(Vec2 screen) const;

    /// Where the ray of a screen point meets the level plane at that height; below the camera if it never does.
    Vec3 ScreenToGround(Vec2 screen, float groundHeight) const;

    /// Takes pose and lens of the leading virtual camera, if there is one. The frame loop calls it before drawing.
    void FollowVirtualCamera();

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Vec2 ScreenSize() const;
    Vec2 HalfViewAt(float distance) const;
};

/// A view that the main camera takes while its priority is the highest; among equals, the one raised last.
class VirtualCamera : public Component {
public:
    static constexpr int InUse = 100;
    static constexpr int NotInUse = -1000;

    Platform::Lens Lens;

    template <class F> void Fields(F& f)
    {
        Lens.Fields(f);
        f("Priority", _priority);
    }

    static VirtualCamera* Leading();

    int Priority() const { return _priority; }
    void SetPriority(int priority);

protected:
    void Enabled() override;
    void Disabled() override;

private:
    int _priority = 0;
};

} // namespace Platform
