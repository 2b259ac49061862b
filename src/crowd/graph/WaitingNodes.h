#pragma once

#include "config/enums/FacilityType.h"
#include "config/enums/ZoneEnums.h"
#include "crowd/SimActorLines.h"
#include "crowd/graph/StationNode.h"

namespace AppLogic {

/// Base of the nodes that keep the crowd which waits for departure. Nobody pays there.
class WaitingNode : public StationNode {
public:
    int WaitingCount() const { return _visits.Count(); }
    /// The newest waiter, if any. The node forgets it, and the caller gives it its next step.
    CrowdActor* RandomTakeWaitActor() { return _visits.TakeNewest(); }
};

/// The standing crowd. When it is full, a newcomer pushes the one who has stood longest out through the port.
class CrowdFlowNode_CrowdGatherDevZone final : public WaitingNode {
public:
    DevZoneType Type = DevZoneType::Waiting;
    NodePort ExitOutput;

    template <class F> void Fields(F& f) { FIELDS(f, Type, InitSpawnPercentRange, ExitOutput); }

    void Connect(const CrowdFlowGraph& graph) override;
    std::vector<const GraphNode*> Successors() const override { return {ExitOutput.Target}; }
    void Init() override;
    bool TryEnter(CrowdActor& actor) override;
    void Tick() override;
    void ClearCrowd(const InteractionPointOwner& target);
};

/// The seated crowd.
class CrowdFlowNode_CrowdGatherFaclityGroup final : public WaitingNode {
public:
    std::vector<FacilityType> TypeList;
    NodePort NoSitPort; // when no seat is free
    NodePort SitTimeOutPort; // when a wait is over and no output takes the passenger
    NodePort ForceExitPort; // for `ClearCrowd`
    std::optional<ActorLinesTask> ActorLineTaskOnStartInteraction;

    template <class F> void Fields(F& f)
    {
        StationNode::Fields(f);
        FIELDS(f, TypeList, NoSitPort, SitTimeOutPort, ForceExitPort, ActorLineTaskOnStartInteraction);
    }

    void Connect(const CrowdFlowGraph& graph) override;
    std::vector<const GraphNode*> Successors() const override;
    void Init() override;
    bool TryEnter(CrowdActor& actor) override;
    void Tick() override;
    void ClearCrowd(const InteractionPointOwner& target);
};

} // namespace AppLogic
