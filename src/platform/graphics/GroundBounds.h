#pragma once

#include "platform/core/Enums.h"
#include "platform/core/Math.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Component.h"

namespace Platform {

NAMED_ENUM(GroundBoundsMode, int, CameraCentre, CameraEdges);

/// The part of the ground that a camera may look at: a box taken flat, or without one a circle.
class GroundBounds final : public Component {
public:
    struct Closest {
        Vec3 Point; // at the height of the point asked about
        bool WasInside;
    };

    OptionalLink<BoxShape> Rectangle; // on an object that stays behind when the camera moves
    Vec3 Centre{0}; // of the circle, in the world
    float Radius = 50;
    GroundBoundsMode Mode = GroundBoundsMode::CameraCentre;
    float Elasticity = 0; // 0 to 1

    template <class F> void Fields(F& f) { FIELDS(f, Rectangle, Centre, Radius, Mode, Elasticity); }

    Closest ClosestTo(const Vec3& point) const;
};

} // namespace Platform
