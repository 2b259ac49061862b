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

    /// World positions half a metre apart, from its start to just before its end. They don't follow a later move.
    const std::vector<Vec3>& PosList() const { return Sampled().PosList; }
    float PathLength() const { return Sampled().PathLength; }
    void RecalculatePosList();

    /// An inactive route appends nothing.
    void Append(std::vector<Vec3>& target) const;

protected:
    void Created() override { RecalculatePosList(); }

private:
    struct Samples {
        float PathLength = 0;
        std::vector<Vec3> PosList;
    };

    Samples TakeSamples() const;
    const Samples& Sampled() const; // takes them for a route that has never been active

    mutable std::optional<Samples> _samples;
};

} // namespace AppLogic
