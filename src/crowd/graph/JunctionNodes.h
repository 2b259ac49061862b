#pragma once

#include "config/enums/FacilityType.h"
#include "config/enums/ZoneEnums.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "crowd/graph/CrowdFlowNode.h"

// The nodes that hold no passengers.
namespace AppLogic {

/// A named junction, at which spawners hand their passengers in.
class CrowdFlowNode_Transit final : public CrowdFlowNode {
public:
    std::string StateId;

    template <class F> void Fields(F& f)
    {
        CrowdFlowNode::Fields(f);
        FIELDS(f, StateId);
    }

    bool TryEnter(CrowdActor& actor) override { return TryRunExecutePortList(actor); }
};

NAMED_ENUM(CrowdFlowNode_GoToType, int, Transit, DevZone, Facility, FacilityGroup);

/// Leads to the first node that has an id or a type. Without such a node it refuses everybody.
class CrowdFlowNode_GoTo final : public CrowdFlowNode {
public:
    CrowdFlowNode_GoToType Type{};
    std::string TransitStateId;
    cfg::DevZoneType DevZoneType{};
    cfg::FacilityType FacilityType{};
    std::string FacilityGroupId;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Type, TransitStateId, DevZoneType, FacilityType, FacilityGroupId);
    }

    void Connect(const CrowdFlowGraph& graph) override;
    bool TryEnter(CrowdActor& actor) override { return TryRunExecutePortList(actor); }

private:
    CrowdFlowNode* FindTarget(const CrowdFlowGraph& graph) const;
};

struct CrowdBubbleTask {
    CrowdEmojiType EmojiType{};

    template <class F> void Fields(F& f) { FIELDS(f, EmojiType); }
};

/// Sends everybody out of the map.
class CrowdFlowNode_ExitSimScene final : public CrowdFlowNode {
public:
    std::string ExitRouteGroupId;
    std::vector<CrowdBubbleTask> TaskList; // shown over the one who leaves

    template <class F> void Fields(F& f) { FIELDS(f, ExitRouteGroupId, TaskList); }

    bool TryEnter(CrowdActor& actor) override;
};

/// Refuses everybody.
class CrowdFlowNode_InteractionPointQueue final : public CrowdFlowNode { };

} // namespace AppLogic
