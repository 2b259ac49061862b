#pragma once

#include "crowd/graph/CrowdFlowNode.h"
#include "crowd/graph/Visits.h"

#include <optional>

namespace AppLogic {

/// Base of the nodes that keep passengers at zones or facilities.
class StationNode : public CrowdFlowNode {
public:
    Vec2 InitSpawnPercentRange{0.4f, 0.7f}; // the share of its places that is taken when a map is entered again

    template <class F> void Fields(F& f)
    {
        CrowdFlowNode::Fields(f);
        FIELDS(f, InitSpawnPercentRange);
    }

    bool IsTick() const override { return true; }

    /// Puts a new passenger straight onto a point. False, and nobody is added, when the node refuses it.
    bool SpawnActor();
    /// Puts `spawnCount` new passengers there, or a share of the capacity, and ends at the first refusal.
    void InitSpawnActor(std::optional<int> spawnCount = {});

protected:
    virtual int Capacity() const { return _visits.Capacity(); }

    /// For a node whose places have no points: passengers go straight on, but none is made for that.
    bool PassThrough(CrowdActor& actor) { return !_spawnActor && TryRunExecutePortList(actor); }

    Visits _visits;
    bool _spawnActor = false; // while it fills itself
};

} // namespace AppLogic
