#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

namespace AppLogic {

NAMED_ENUM(EntranceRangeType, int, Box, Sphere);

/// A patch of ground on which passengers pause. It belongs to every node whose id its object's name contains.
class EntranceRange final : public Component {
public:
    EntranceRangeType Type{};
    Vec2 BoxSize{1, 1}; // along the world's x and z
    float SphereRadius = 1;

    template <class F> void Fields(F& f) { FIELDS(f, Type, BoxSize, SphereRadius); }

    Vec3 Position() const; // drawn anew on every call
    bool IsIn(const Vec3& position) const; // a box holds it at any height
};

} // namespace AppLogic
