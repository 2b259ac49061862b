/*
 * Keeps passengers at the points of zones of one type and deals with the finished ones on each
 * tick. A waiting zone differs in both: it tries the outputs before it offers a place, and whoever
 * has finished leaves the map.
 */
#include "crowd/graph/CrowdFlowNode_DevZone.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "sim/zones/InteractionPointOwner.h"
#include "sim/zones/SimObjectModel.h"

namespace AppLogic {

void CrowdFlowNode_DevZone::Init()
{
    _visits.Clear();
    _visits.AddZones(Type);
    for (const Ref<InteractionPointOwner>& zone : _visits.Places()) {
        // Only ever switches the mark on, so a node that doesn't settle can't clear what another
        // has set.
        zone->Model().IsTradeSettlement_Cache |= IsTradeSettlement;
        if (!zone->GetInteractionPointList().empty())
            break; // the day's estimate counts no zone after the first that serves
    }
}

bool CrowdFlowNode_DevZone::TryEnter(CrowdActor& actor)
{
    if (Type == DevZoneType::Waiting)
        return TryEnterWaiting(actor);
    return _visits.HasInteractionPoint() ? _visits.TryAdmit(actor, IsTradeSettlement) : PassThrough(actor);
}

bool CrowdFlowNode_DevZone::TryEnterWaiting(CrowdActor& actor)
{
    // With SittWaitTimeout set, the outputs are skipped and the passenger goes straight for a
    // place.
    if ((!actor.SittWaitTimeout && PassThrough(actor)) || _visits.TryAdmit(actor, IsTradeSettlement))
        return true;
    // While the node fills itself, a full zone has to refuse. Otherwise each new passenger would
    // push out an older one and InitSpawnActor wouldn't stop at the capacity.
    if (_spawnActor)
        return false;

    const CrowdActorAi_Interaction* oldest = _visits.Oldest();
    if (!oldest) {
        SendOut(actor);
        return true;
    }
    // Zone and owner are read first, because SendOut replaces the step they come from.
    InteractionPointOwner& zone = oldest->Target();
    CrowdActor& tiredOfWaiting = oldest->Owner();
    SendOut(tiredOfWaiting);
    if (tiredOfWaiting.IsLive())
        tiredOfWaiting.ShowBubble(CrowdEmojiType::WaitedTooLong);
    _visits.Admit(actor, zone, IsTradeSettlement);
    return true;
}

void CrowdFlowNode_DevZone::Tick()
{
    _visits.ForEachFinished([this](CrowdActor& actor) {
        if (Type == DevZoneType::Waiting)
            SendOut(actor);
        else
            TryRunExecutePortList(actor);
    });
}

void CrowdFlowNode_DevZone::ClearCrowd(const InteractionPointOwner& target)
{
    _visits.ForEachAt(target, [this](CrowdActor& actor) { SendOut(actor); });
}

void CrowdFlowNode_DevZone::SendOut(CrowdActor& actor) const
{
    actor.SetAi(CrowdActorAi_Exit::New(ExitRouteGroupId));
}

} // namespace AppLogic
