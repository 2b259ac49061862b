#pragma once

#include "crowd/graph/NodeMap.h"
#include "platform/content/NodeGraph.h"

namespace cfg {
enum class DevZoneType : int;
enum class FacilityType : int;
} // namespace cfg

namespace AppLogic {

class CrowdFlowNode;
class CrowdFlowNode_CrowdGatherDevZone;
class CrowdFlowNode_CrowdGatherFaclityGroup;
class CrowdFlowNode_DevZone;
class CrowdFlowNode_Facility;
class CrowdFlowNode_FacilityGroup;
class CrowdFlowNode_Transit;

/// Where the passengers of a map go next. A passenger belongs to the node that gave it its present step, and moves on
/// when that node hands it to another which accepts it.
class CrowdFlowGraph final : public NodeGraph {
public:
    // Filled when the graph is loaded.
    NodeMap<DevZoneType, CrowdFlowNode_DevZone> DevZoneNodeMap_Cached;
    NodeMap<FacilityType, CrowdFlowNode_Facility> FacilityNodeMap_Cached;
    NodeMap<FacilityType, CrowdFlowNode_FacilityGroup> FacilityGroupNodeMap_Cached;
    NodeMap<std::string, CrowdFlowNode_FacilityGroup> FacilityGroupNodeIdMap_Cached;
    NodeMap<std::string, CrowdFlowNode_Transit> TransitNodeIdMap_Cached;
    NodeMap<DevZoneType, CrowdFlowNode_CrowdGatherDevZone> CrowdGatherDevZoneNodeMap_Cached;
    NodeMap<FacilityType, CrowdFlowNode_CrowdGatherFaclityGroup> CrowdGatherFacilityGroupNodeMap_Cached;

    /// Links the nodes, and refuses a graph that would fail in play.
    void AfterLoad() override;

    /// The nodes of a class, in their authored order.
    template <class Node = CrowdFlowNode> std::vector<Node*> All() const
    {
        std::vector<Node*> all;
        for (const auto& node : Nodes)
            if (auto* wanted = dynamic_cast<Node*>(node.get()))
                all.push_back(wanted);
        return all;
    }

private:
    void UpdateCached();
};

} // namespace AppLogic
