/*
 * Hands out the waiting points of a carousel and puts arriving bags on its conveyor. `Started`
 * collects the points, which `TryGetEmptyBaggageClaimPoint` then searches in that order. A point
 * is held from `Occupy` to `Release`, and counts as in use after `StartUse`.
 */
#include "crowd/luggage/LuggageClaimArea.h"

#include "config/rows/Crowd.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/actor/Luggage.h"
#include "crowd/actor/LuggageManager.h"
#include "crowd/luggage/LuggagePathController.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void LuggageClaimPoint::Init(LuggageClaimArea& parentArea)
{
    _parentArea = parentArea;
}

LuggageClaimArea& LuggageClaimPoint::ParentArea() const
{
    return *_parentArea;
}

Vec3 LuggageClaimPoint::Position() const
{
    return Object().Position();
}

Vec3 LuggageClaimPoint::Forward() const
{
    return Object().Forward();
}

CrowdActor* LuggageClaimPoint::OccupiedActor() const
{
    return _occupiedActor.Get();
}

void LuggageClaimPoint::Occupy(CrowdActor& actor)
{
    _occupiedActor = actor;
    // A new holder is still on its way, so the arrival of an earlier one must not count for it.
    _isUsing = false;
}

void LuggageClaimPoint::Release(const CrowdActor& actor)
{
    if (_occupiedActor == &actor)
        _occupiedActor.Reset();
}

void LuggageClaimArea::Started()
{
    for (LuggageClaimPoint* point : Object().AllBelow<LuggageClaimPoint>(/*activeOnly=*/true)) {
        point->Init(*this);
        _luggageClaimPointList.emplace_back(point);
    }
}

LuggageClaimPoint* LuggageClaimArea::TryGetEmptyBaggageClaimPoint() const
{
    for (const Ref<LuggageClaimPoint>& point : _luggageClaimPointList)
        if (!point->IsOccupied())
            return point.Get();
    return nullptr;
}

Luggage* LuggageClaimArea::AddArrivalActorLuggage(CrowdActor& actor)
{
    // Held by `Ref` because the ride can end inside `AddLuggage` and despawn the bag, in which
    // case this returns null. The owner is marked first, since the end of the ride asks for it.
    const Ref<Luggage> luggage = LuggageManager::Spawn(actor.Info().LuggageId, *LuggageSpawnPoint);
    if (luggage) {
        luggage->MarkOwner(actor);
        PathController->AddLuggage(*luggage);
    }
    return luggage.Get();
}

} // namespace AppLogic
