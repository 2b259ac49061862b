#pragma once

#include "platform/core/Math.h"

namespace Platform {

/// The size of the screen in pixels.
Vec2 ScreenPixels();

/// Takes the points of a rect's local plane to pixels. Canvases face their camera, so no perspective is needed.
struct ScreenMap {
    Vec2 Origin{0};
    Vec2 XAxis{1, 0};
    Vec2 YAxis{0, 1};

    static ScreenMap Of(const Mat4& worldToClip, const Mat4& localToWorld, Vec2 screen)
    {
        const Vec4 origin = worldToClip * localToWorld[3];
        const Vec2 half = screen * (0.5f / origin.w);
        return {Vec2(origin) * half + screen * 0.5f, Vec2(worldToClip * localToWorld[0]) * half,
            Vec2(worldToClip * localToWorld[1]) * half};
    }

    Vec2 ToPixel(Vec2 local) const { return Origin + XAxis * local.x + YAxis * local.y; }

    /// Not a number where the rect is scaled to nothing, and so inside no rectangle.
    Vec2 ToLocal(Vec2 pixel) const { return glm::inverse(glm::mat2(XAxis, YAxis)) * (pixel - Origin); }

    /// The upright rectangle around the corners of a local one.
    Rect Around(const Rect& local) const
    {
        const Vec2 centre = ToPixel(local.Centre());
        const Vec2 reach = (glm::abs(XAxis * local.Size().x) + glm::abs(YAxis * local.Size().y)) * 0.5f;
        return {centre - reach, centre + reach};
    }
};

inline Rect Overlap(const Rect& a, const Rect& b)
{
    return {glm::max(a.Min, b.Min), glm::min(a.Max, b.Max)};
}

inline bool IsEmpty(const Rect& rect)
{
    return !(rect.Min.x < rect.Max.x && rect.Min.y < rect.Max.y);
}

} // namespace Platform
