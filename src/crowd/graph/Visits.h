#pragma once

#include "crowd/ai/CrowdActorAi_Interaction.h"

#include <span>
#include <vector>

namespace cfg {
enum class DevZoneType : int;
enum class FacilityType : int;
} // namespace cfg

namespace AppLogic {

/// Some zones or facilities of the map, and the passengers that one node has sent to them, oldest first.
/// A visit is over when its step is stopped, by whomever.
class Visits {
public:
    using StartCallback = CrowdActorAi_Interaction::StartCallback;

    // The places. Looking up a type that the map lacks throws.
    void Clear();
    void AddPlace(InteractionPointOwner& place);
    void AddZones(DevZoneType type);
    static std::vector<InteractionPointOwner*> FacilitiesOf(std::span<const FacilityType> types);
    const std::vector<Ref<InteractionPointOwner>>& Places() const { return _places; }
    bool HasInteractionPoint() const;
    int Capacity() const;

    /// Sends the passenger to one of the places that have room, each with the same chance. False when none has.
    bool TryAdmit(CrowdActor& actor, bool isTradeSettlement, StartCallback onStart = {});
    void Admit(CrowdActor& actor, InteractionPointOwner& place, bool isTradeSettlement, StartCallback onStart = {});

    int Count() const;
    CrowdActorAi_Interaction* Oldest() const;
    /// Forgets the newest passenger, who keeps its step until the caller gives it another.
    CrowdActor* TakeNewest();

    /// Calls `moveOn(actor)` for those who have finished, newest first. Who isn't moved on comes up again next time.
    template <class MoveOn> void ForEachFinished(MoveOn moveOn)
    {
        std::erase_if(_steps, [](const auto& step) { return !step; });
        for (size_t i = _steps.size(); i-- > 0;)
            if (const CrowdActorAi_Interaction* step = _steps[i].Get(); step && step->IsSuccess())
                moveOn(step->Owner());
    }

    /// Calls `moveOn(actor)` for those who are at the place, or on their way to it.
    template <class MoveOn> void ForEachAt(const InteractionPointOwner& place, MoveOn moveOn)
    {
        for (size_t i = 0, count = _steps.size(); i < count; ++i)
            if (const CrowdActorAi_Interaction* step = _steps[i].Get(); step && &step->Target() == &place)
                moveOn(step->Owner());
    }

private:
    std::vector<Ref<InteractionPointOwner>> _places;
    // Steps that have gone dead are dropped only between two walks, so a hand-over may come back here at any time.
    std::vector<Ref<CrowdActorAi_Interaction>> _steps;
};

} // namespace AppLogic
