/*
 * Runs two kinds of node that hold waiting passengers, whose visits are kept in `_visits`.
 * `Connect` throws when a required port is unset, and `Init` has to fill the places before
 * `TryEnter` can seat or stand anyone. After that, `Tick` passes on those who have finished, and
 * `ClearCrowd` empties one place. The two differ when full: the zone node pushes out its oldest
 * visitor, while the facility node sends the newcomer on.
 */
#include "crowd/graph/WaitingNodes.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/graph/CrowdFlowGraph.h"
#include "platform/content/ContentValue.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {
namespace {

void RequirePort(const NodePort& port, const std::string& where, const std::string& whatIsMissing)
{
    if (!port)
        throw ContentError(where + ": [人群动线] 配置错误！" + whatIsMissing + "，请检查此关卡的动线图配置");
}

} // namespace

void CrowdFlowNode_CrowdGatherDevZone::Connect(const CrowdFlowGraph& graph)
{
    RequirePort(ExitOutput, graph.Address() + ", " + Name() + ", ExitOutput",
        "人群聚集区【" + ToString(Type) + "】 没有配置离开端口");
}

void CrowdFlowNode_CrowdGatherDevZone::Init()
{
    // Without this a second `Init` would list the zones twice and double the capacity.
    _visits.Clear();
    _visits.AddZones(Type);
}

bool CrowdFlowNode_CrowdGatherDevZone::TryEnter(CrowdActor& actor)
{
    if (_visits.TryAdmit(actor, /*isTradeSettlement=*/false))
        return true;
    const CrowdActorAi_Interaction* oldest = _visits.Oldest();
    // No place has room, yet this node has no visitor to push out, so the newcomer goes straight
    // on through the port.
    if (!oldest)
        return !actor.IsSpawning && TryPort(ExitOutput, actor); // one who is being spawned has no place to walk from

    // Read before the hand-over, which may end the oldest visitor's step. With A, B and C in full
    // zones, D sends A out, takes a point in A's zone, and the order becomes B, C, D.
    InteractionPointOwner& zone = oldest->Target();
    if (!TryPort(ExitOutput, oldest->Owner()))
        return false;
    _visits.Admit(actor, zone, /*isTradeSettlement=*/false);
    return true;
}

void CrowdFlowNode_CrowdGatherDevZone::Tick()
{
    // A refusal by the port needs no handling: the actor's step stays finished, so the next tick
    // tries again.
    _visits.ForEachFinished([this](CrowdActor& actor) { TryPort(ExitOutput, actor); });
}

void CrowdFlowNode_CrowdGatherDevZone::ClearCrowd(const InteractionPointOwner& target)
{
    _visits.ForEachAt(target, [this](CrowdActor& actor) { TryPort(ExitOutput, actor); });
}

void CrowdFlowNode_CrowdGatherFaclityGroup::Connect(const CrowdFlowGraph& graph)
{
    RequirePort(
        NoSitPort, graph.Address() + ", " + Name() + ", NoSitPort", "人群聚集设施组-坐点位 没有配置没座位时的端口");
    RequirePort(SitTimeOutPort, graph.Address() + ", " + Name() + ", SitTimeOutPort",
        "人群聚集设施组-坐点位 没有配置坐位超时端口");
    RequirePort(ForceExitPort, graph.Address() + ", " + Name() + ", ForceExitPort",
        "人群聚集设施组-坐点位 没有配置强制小人离开端口");
}

std::vector<const GraphNode*> CrowdFlowNode_CrowdGatherFaclityGroup::Successors() const
{
    std::vector<const GraphNode*> successors = WaitingNode::Successors();
    successors.insert(successors.end(), {NoSitPort.Target, SitTimeOutPort.Target, ForceExitPort.Target});
    return successors;
}

void CrowdFlowNode_CrowdGatherFaclityGroup::Init()
{
    _visits.Clear();
    for (InteractionPointOwner* facility : Visits::FacilitiesOf(TypeList))
        _visits.AddPlace(*facility);
}

bool CrowdFlowNode_CrowdGatherFaclityGroup::TryEnter(CrowdActor& actor)
{
    // The step keeps this callback with its pointer to the node, so the node must outlive the
    // step.
    const auto onSittingDown = [this](CrowdActor& guest, SceneObject&) {
        if (ActorLineTaskOnStartInteraction)
            ActorLineTaskOnStartInteraction->Run(guest);
    };
    // The port is tried only when no seat was found, so false means that neither took the actor.
    return _visits.TryAdmit(actor, /*isTradeSettlement=*/false, onSittingDown) || TryPort(NoSitPort, actor);
}

void CrowdFlowNode_CrowdGatherFaclityGroup::Tick()
{
    _visits.ForEachFinished([this](CrowdActor& actor) {
        if (!TryRunExecutePortList(actor))
            TryPort(SitTimeOutPort, actor);
    });
}

void CrowdFlowNode_CrowdGatherFaclityGroup::ClearCrowd(const InteractionPointOwner& target)
{
    _visits.ForEachAt(target, [this](CrowdActor& actor) { TryPort(ForceExitPort, actor); });
}

} // namespace AppLogic
