/*
 * Settles where go-to nodes lead and sends passengers out at exit nodes. A go-to node gets its
 * single output while connecting and from then on works like any other junction.
 */
#include "crowd/graph/JunctionNodes.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "crowd/graph/CrowdFlowNode_DevZone.h"
#include "crowd/graph/FacilityNodes.h"
#include "platform/content/ContentValue.h"

namespace AppLogic {

void CrowdFlowNode_GoTo::Connect(const CrowdFlowGraph& graph)
{
    // Replaces whatever outputs there were. An unknown key gives a null target, which Successors
    // leaves out and TryPort refuses.
    Outputs = {{.Node = {FindTarget(graph)}}};
}

CrowdFlowNode* CrowdFlowNode_GoTo::FindTarget(const CrowdFlowGraph& graph) const
{
    switch (Type) {
    case CrowdFlowNode_GoToType::Transit:
        return graph.TransitNodeIdMap_Cached.Find(TransitStateId);
    case CrowdFlowNode_GoToType::DevZone:
        return graph.DevZoneNodeMap_Cached.Find(DevZoneType);
    case CrowdFlowNode_GoToType::Facility:
        return graph.FacilityNodeMap_Cached.Find(FacilityType);
    case CrowdFlowNode_GoToType::FacilityGroup:
        return graph.FacilityGroupNodeIdMap_Cached.Find(FacilityGroupId);
    }
    throw ContentError(Name() + ": there is no such type of target");
}

bool CrowdFlowNode_ExitSimScene::TryEnter(CrowdActor& actor)
{
    actor.SetAi(CrowdActorAi_Exit::New(ExitRouteGroupId));
    if (actor.IsLive()) // without a way out it has gone already
        for (const CrowdBubbleTask& task : TaskList)
            actor.ShowBubble(task.EmojiType);
    // True even for a passenger that is gone, so that the caller doesn't offer it to its next
    // output.
    return true;
}

} // namespace AppLogic
