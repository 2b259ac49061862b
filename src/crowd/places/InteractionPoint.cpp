/*
 * Reserves a spot for a passenger, tracks its use, and answers where to stand, which way to face
 * and which animation to play. Init has to run first, as it stores the owner that other calls go
 * through. A holder then passes through Occupy, StartUse and Release, and Release offers the spot
 * to the next in line through the owner's context.
 */
#include "crowd/places/InteractionPoint.h"

#include "crowd/Chance.h"
#include "crowd/CrowdConfig.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "crowd/places/InteractionPointContext.h"
#include "framework/utility/ListExtensions.h"
#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {

void InteractionPoint::Init(InteractionPointOwner& owner)
{
    _owner = owner;
    _carriers.clear();
    _currentCarrier = nullptr;
    for (const SceneObjectRelativePath& path : KeepRelativePositionTargetList) {
        // Offset and rotation are stored in the node's own frame, so they still hold after it has
        // moved or turned. A path that finds nothing is skipped.
        if (SceneObject* node = path.FindSceneObject(Object())) {
            _carriers.push_back(
                {node, node->PointToLocal(Object().Position()), Inverse(node->Rotation()) * Object().Rotation()});
        }
    }
    if (ObjectShowDuringInteraction)
        ObjectShowDuringInteraction->SetActive(false);
}

float InteractionPoint::InteractionTime() const
{
    // A time of 10 with a reduction of 12 gives 0, not -2.
    return IsFixed() ? std::max(0.0f, _owner->GetInteractionTime() - _owner->GetInteractionTimeReduction()) : 0;
}

Vec3 InteractionPoint::Position() const
{
    if (IsExactPosition)
        return Object().Position();
    const Vec2 half = RandomPositionBoxSize / 2.0f;
    return Object().Position() + Vec3{RandomIn({-half.x, half.x}), 0, RandomIn({-half.y, half.y})};
}

std::optional<Vec3> InteractionPoint::Forward() const
{
    if (IsExactPosition)
        return Object().Forward();
    if (IsRandomRotation)
        return RandomYaw(RandomRotationRange) * Vec3(0, 0, 1);
    return std::nullopt;
}

const ActorAnimGroup* InteractionPoint::RandomAnimGroup() const
{
    const CrowdConfig& config = CrowdConfig::Current();
    return config.FindActorAnimGroup(
        AnimGroupList.empty() ? config.CrowdActorMoveEndAnimGroup : RandomElement(AnimGroupList));
}

void InteractionPoint::Occupy(CrowdActorAi_Interaction& ai)
{
    _occupiedActorAi = ai;
}

void InteractionPoint::StartUse()
{
    SetUsing(true);
    _owner->OnInteractionPointStartUse();
}

void InteractionPoint::Release(CrowdActorAi_Interaction& ai)
{
    if (_occupiedActorAi != &ai)
        return;
    // The holder must still be set here, because SetUsing reaches the passenger's model through
    // it.
    SetUsing(false);
    _occupiedActorAi.Reset();
    // Comes after the reset, so that the point no longer counts as occupied when the next
    // passenger is sent to it.
    _owner->GetInteractionPointContext().NotifyPrev(*this);
    _owner->OnInteractionPointEndUse();
}

void InteractionPoint::SetUsing(bool isUsing)
{
    _isUsing = isUsing;
    if (IsFixed() && HideOnInteraction)
        _occupiedActorAi->Owner().SetCurrentModelVisible(!isUsing);
    if (ObjectShowDuringInteraction)
        ObjectShowDuringInteraction->SetActive(isUsing);
}

void InteractionPoint::SetRelativePosition(CrowdActor& inTarget)
{
    const auto isActive = [](const Carrier& carrier) { return carrier.Node && carrier.Node->IsActive(); };
    // An active carrier is kept even if an earlier one in the list becomes active again, so the
    // passenger doesn't jump between them.
    if (!_currentCarrier || !isActive(*_currentCarrier)) {
        const auto active = std::ranges::find_if(_carriers, isActive);
        _currentCarrier = active == _carriers.end() ? nullptr : &*active;
    }
    if (const Carrier* carrier = _currentCarrier)
        inTarget.SetShowPlace(
            carrier->Node->PointToWorld(carrier->Offset), carrier->Node->Rotation() * carrier->Rotation);
}

} // namespace AppLogic
