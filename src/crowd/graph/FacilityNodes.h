#pragma once

#include "config/enums/FacilityType.h"
#include "crowd/SimActorLines.h"
#include "crowd/graph/StationNode.h"

namespace AppLogic {

/// Has passengers served at any of its facilities that has room, and then hands them on. Facilities of a waiting zone
/// serve only when all others are full.
class FacilitiesNode : public StationNode {
public:
    bool IsTradeSettlement = false; // passengers pay here
    std::string ExitRouteGroupId; // for those who are sent away
    std::optional<ActorLinesTask> ActorLineTaskOnStartInteraction;
    std::optional<FacilityLinesTask> FacilityLineTaskOnStartInteraction;

    template <class F> void Fields(F& f)
    {
        StationNode::Fields(f);
        FIELDS(f, IsTradeSettlement, ExitRouteGroupId, ActorLineTaskOnStartInteraction,
            FacilityLineTaskOnStartInteraction);
    }

    virtual std::span<const FacilityType> FacilityTypes() const = 0;

    void Init() override;
    bool TryEnter(CrowdActor& actor) override;
    void Tick() override;

    /// Sends the passengers of that facility out of the map.
    void ClearCrowd(const InteractionPointOwner& target);

private:
    int Capacity() const override { return _visits.Capacity() + _visitsInWaitingZone.Capacity(); }
    void OnRunTask(CrowdActor& actor, SceneObject& facilityRoot) const;

    Visits _visitsInWaitingZone;
};

class CrowdFlowNode_Facility final : public FacilitiesNode {
public:
    FacilityType Type{};

    template <class F> void Fields(F& f)
    {
        FacilitiesNode::Fields(f);
        FIELDS(f, Type);
    }

    std::span<const FacilityType> FacilityTypes() const override { return {&Type, 1}; }
};

class CrowdFlowNode_FacilityGroup final : public FacilitiesNode {
public:
    std::string FacilityGroupId;
    std::vector<FacilityType> TypeList;

    template <class F> void Fields(F& f)
    {
        FacilitiesNode::Fields(f);
        FIELDS(f, FacilityGroupId, TypeList);
    }

    std::span<const FacilityType> FacilityTypes() const override { return TypeList; }
};

} // namespace AppLogic
