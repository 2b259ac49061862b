#pragma once

#include "config/enums/ZoneEnums.h"
#include "crowd/graph/StationNode.h"

namespace AppLogic {

/// Has passengers served at the points of the zones themselves. In a waiting zone they stay only when no output takes
/// them, and leave the map when their wait is over or a newcomer needs their place.
class CrowdFlowNode_DevZone final : public StationNode {
public:
    DevZoneType Type{};
    bool IsTradeSettlement = false; // passengers pay here
    std::string ExitRouteGroupId;

    template <class F> void Fields(F& f)
    {
        StationNode::Fields(f);
        FIELDS(f, Type, IsTradeSettlement, ExitRouteGroupId);
    }

    void Init() override;
    bool TryEnter(CrowdActor& actor) override;
    void Tick() override;

    /// Sends the passengers of that zone out of the map.
    void ClearCrowd(const InteractionPointOwner& target);

private:
    bool TryEnterWaiting(CrowdActor& actor);
    void SendOut(CrowdActor& actor) const;
};

} // namespace AppLogic
