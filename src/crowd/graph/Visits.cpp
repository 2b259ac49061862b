/*
 * Keeps a list of places and a list of references to the steps of the actors admitted to them.
 * Admission appends, so the front of the step list is the oldest visit and the back the newest. A
 * reference whose step is gone tests as false, and the queries pass over it until
 * `ForEachFinished` erases it. Places have to be added before `TryAdmit` can succeed.
 */
#include "crowd/graph/Visits.h"

#include "crowd/Chance.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/places/InteractionPointContext.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

namespace AppLogic {
namespace {

template <class Place, class Type> std::span<Place* const> AllOf(const Registry<Place, Type>& map, Type type)
{
    if (map.OfType(type).empty())
        throw std::out_of_range("The crowd-flow graph needs a " + ToString(type) + ", and the map has none");
    return map.OfType(type);
}

bool IsRunning(const Ref<CrowdActorAi_Interaction>& step)
{
    return static_cast<bool>(step);
}

} // namespace

void Visits::Clear()
{
    _places.clear();
    _steps.clear();
}

void Visits::AddPlace(InteractionPointOwner& place)
{
    _places.emplace_back(place);
}

void Visits::AddZones(DevZoneType type)
{
    for (DevZone* zone : AllOf(SimManager::Instance().DevZoneControllers(), type))
        AddPlace(*zone);
}

// Follows the order of `types`. A type that is listed twice yields its facilities twice.
std::vector<InteractionPointOwner*> Visits::FacilitiesOf(std::span<const FacilityType> types)
{
    std::vector<InteractionPointOwner*> facilities;
    for (const FacilityType type : types)
        std::ranges::copy(AllOf(SimManager::Instance().FacilityControllers(), type), std::back_inserter(facilities));
    return facilities;
}

bool Visits::HasInteractionPoint() const
{
    return std::ranges::any_of(_places, [](const auto& place) { return !place->GetInteractionPointList().empty(); });
}

int Visits::Capacity() const
{
    int capacity = 0;
    for (const Ref<InteractionPointOwner>& place : _places)
        capacity += place->GetInteractionPointContext().GetMaxCrowdCount();
    return capacity;
}

bool Visits::TryAdmit(CrowdActor& actor, bool isTradeSettlement, StartCallback onStart)
{
    auto* place =
        RandomWhere(_places, [](const InteractionPointOwner& owner) { return owner.HasFreeInteractionPoint(); });
    if (place)
        Admit(actor, *place, isTradeSettlement, std::move(onStart));
    return place != nullptr;
}

void Visits::Admit(CrowdActor& actor, InteractionPointOwner& place, bool isTradeSettlement, StartCallback onStart)
{
    CrowdActorAi_Interaction* step = CrowdActorAi_Interaction::New(place, isTradeSettlement, std::move(onStart));
    // The step is listed before the actor gets it, so code that runs inside `SetAi` already finds
    // it here.
    _steps.emplace_back(step);
    actor.SetAi(step);
}

int Visits::Count() const
{
    return static_cast<int>(std::ranges::count_if(_steps, IsRunning));
}

CrowdActorAi_Interaction* Visits::Oldest() const
{
    const auto oldest = std::ranges::find_if(_steps, IsRunning);
    return oldest == _steps.end() ? nullptr : oldest->Get();
}

CrowdActor* Visits::TakeNewest()
{
    const auto newest = std::find_if(_steps.rbegin(), _steps.rend(), IsRunning);
    // Empties the entry but leaves it in the vector, so a walk by index that is under way isn't
    // disturbed. From [A, gone, C] this returns the owner of C, and the next call returns that of
    // A.
    return newest == _steps.rend() ? nullptr : &std::exchange(*newest, {})->Owner();
}

} // namespace AppLogic
