/*
 * Fills the lookup maps from the loaded nodes, then lets each node connect itself. The order
 * matters: a go-to node looks its target up in these maps while connecting, so a map filled later
 * would leave it without one.
 */
#include "crowd/graph/CrowdFlowGraph.h"

#include "crowd/graph/CrowdFlowNode_DevZone.h"
#include "crowd/graph/FacilityNodes.h"
#include "crowd/graph/JunctionNodes.h"
#include "crowd/graph/WaitingNodes.h"

namespace AppLogic {

void CrowdFlowGraph::AfterLoad()
{
    UpdateCached();
    for (CrowdFlowNode* node : All())
        node->Connect(*this);
}

void CrowdFlowGraph::UpdateCached()
{
    for (auto* node : All<CrowdFlowNode_DevZone>())
        DevZoneNodeMap_Cached.Add(node->Type, *node);
    for (auto* node : All<CrowdFlowNode_Facility>())
        FacilityNodeMap_Cached.Add(node->Type, *node);
    for (auto* node : All<CrowdFlowNode_FacilityGroup>()) {
        // A group that lists two types gets two keys. A type that an earlier group already holds
        // stays with that group.
        for (const FacilityType type : node->TypeList)
            FacilityGroupNodeMap_Cached.Add(type, *node);
        // Without this test the first group lacking an id would be found under the empty one.
        if (!node->FacilityGroupId.empty())
            FacilityGroupNodeIdMap_Cached.Add(node->FacilityGroupId, *node);
    }
    for (auto* node : All<CrowdFlowNode_Transit>())
        if (!node->StateId.empty())
            TransitNodeIdMap_Cached.Add(node->StateId, *node);
    for (auto* node : All<CrowdFlowNode_CrowdGatherDevZone>())
        CrowdGatherDevZoneNodeMap_Cached.Add(node->Type, *node);
    for (auto* node : All<CrowdFlowNode_CrowdGatherFaclityGroup>())
        for (const FacilityType type : node->TypeList)
            CrowdGatherFacilityGroupNodeMap_Cached.Add(type, *node);
}

} // namespace AppLogic
