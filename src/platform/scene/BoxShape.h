#pragma once

#include "platform/core/Math.h"
#include "platform/scene/Component.h"

#include <optional>

namespace Platform {

/// A box in its object's space: data for regions and boundaries, and on layer "Sim" what a tap can hit.
class BoxShape final : public Component {
public:
    Vec3 Centre{0};
    Vec3 Size{1};

    template <class F> void Fields(F& f) { FIELDS(f, Centre, Size); }

    bool Contains(const Vec3& worldPoint) const;

    /// How many times `direction` lies between `origin` and the box; none when the ray misses.
    std::optional<float> Hit(const Vec3& origin, const Vec3& direction) const;
};

} // namespace Platform
