/*
 * Serves passengers at facilities, which Init sorts into two sets: those in waiting zones and all
 * others. Entry asks the others first, and each tick offers the finished passengers of both sets
 * to the outputs.
 */
#include "crowd/graph/FacilityNodes.h"

#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Exit.h"
#include "platform/scene/SceneObject.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {

void FacilitiesNode::Init()
{
    _visits.Clear();
    _visitsInWaitingZone.Clear();
    for (InteractionPointOwner* facility : Visits::FacilitiesOf(FacilityTypes())) {
        const bool isInWaitingZone = facility->ZoneModel().Info().Type == DevZoneType::Waiting;
        (isInWaitingZone ? _visitsInWaitingZone : _visits).AddPlace(*facility);
        facility->Model().IsTradeSettlement_Cache |= IsTradeSettlement;
    }
}

bool FacilitiesNode::TryEnter(CrowdActor& actor)
{
    // Only a node without points in either set lets passengers through. One that is merely full
    // refuses them.
    if (!_visits.HasInteractionPoint() && !_visitsInWaitingZone.HasInteractionPoint())
        return PassThrough(actor);
    // The start lines belong to the first set; a visit in a waiting zone begins without them.
    return _visits.TryAdmit(actor, IsTradeSettlement, [this](auto& guest, auto& root) { OnRunTask(guest, root); })
        || _visitsInWaitingZone.TryAdmit(actor, IsTradeSettlement);
}

void FacilitiesNode::OnRunTask(CrowdActor& actor, SceneObject& facilityRoot) const
{
    if (ActorLineTaskOnStartInteraction)
        ActorLineTaskOnStartInteraction->Run(actor);
    if (FacilityLineTaskOnStartInteraction)
        FacilityLineTaskOnStartInteraction->Run(facilityRoot);
}

void FacilitiesNode::Tick()
{
    _visits.ForEachFinished([this](CrowdActor& actor) { TryRunExecutePortList(actor); });
    _visitsInWaitingZone.ForEachFinished([this](CrowdActor& actor) {
        // Set only after a successful hand-over, so the node just entered still saw the old value.
        // A waiting zone entered later won't try its outputs for this passenger.
        if (TryRunExecutePortList(actor))
            actor.SittWaitTimeout = true;
    });
}

void FacilitiesNode::ClearCrowd(const InteractionPointOwner& target)
{
    for (Visits* visits : {&_visits, &_visitsInWaitingZone})
        visits->ForEachAt(target, [this](CrowdActor& actor) { actor.SetAi(CrowdActorAi_Exit::New(ExitRouteGroupId)); });
}

} // namespace AppLogic
