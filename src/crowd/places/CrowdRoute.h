#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace AppLogic {

/// A drawn walkway, which passengers follow point by point: the `Splines` on its object.
/// Routes whose objects share a name form a group.
class CrowdRoute final : public Component {
public:
    const std::string& CrowdRouteGroupId() const;

    /// World positions half a metre apart, from its start to just before its end. They are taken once.
    const std::vector<Vec3>& PosList() const;

    /// An inactive route appends nothing.
    void Append(std::vector<Vec3>& target) const;

protected:
    void Created() override { PosList(); }

private:
    mutable std::optional<std::vector<Vec3>> _posList;
};

} // namespace AppLogic
