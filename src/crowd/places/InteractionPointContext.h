#pragma once

#include "app/Prelude.h"

#include <optional>
#include <vector>

namespace AppLogic {

class CrowdActorAi_Interaction;
class InteractionPoint;
class InteractionPointOwner;

/// The points of one zone or facility, and who holds them. One line feeds all its service points, and those who stand
/// around feed the end of the line.
class InteractionPointContext {
public:
    void Init(InteractionPointOwner& owner);
    /// Points that are switched on or off afterwards change neither the count nor the line.
    void UpdateCount();

    int Count() const { return _count; } // of the active points
    int GetMaxCrowdCount() const;
    const std::vector<Ref<CrowdActorAi_Interaction>>& AiList() const { return _aiList; } // here, or on their way
    int AiCount() const { return static_cast<int>(_aiList.size()); }
    int FixedInteractionCount() const { return _fixedInteractionCount; } // services that are running
    bool CanEnter() const { return AiCount() < GetMaxCrowdCount(); }
    const std::optional<Vec3>& EndQueuePosition() const { return _endQueuePosition; }

    /// While it is false, passengers line up but nobody steps to a service point.
    bool CanToFixed() const { return _canToFixed; }
    void SetCanToFixed(bool canToFixed);

    void OnEnter(CrowdActorAi_Interaction& ai);
    void OnExit(CrowdActorAi_Interaction& ai);
    void OnFixedInteractionStart() { ++_fixedInteractionCount; }
    void OnFixedInteractionEnd();

    // A free point of each type, or none: the first slot of the line, any of the others.
    InteractionPoint* GetNotOccupyFixed() const;
    InteractionPoint* GetNotOccupyQueue() const;
    InteractionPoint* GetNotOccupyArea() const;

    /// Gives the step a service point, else the first free slot of the line, else a place to stand, else nothing.
    void OnReachEndPosition(CrowdActorAi_Interaction& ai);
    /// Lets whoever is next move up to a point that has just been freed.
    void NotifyPrev(InteractionPoint& freed);

private:
    using PointList = std::vector<Ref<InteractionPoint>>;

    CrowdActorAi_Interaction* NextFor(const InteractionPoint& freed) const;
    CrowdActorAi_Interaction* NewestStanding() const;

    Ref<InteractionPointOwner> _owner;
    PointList _fixedList, _areaList;
    PointList _queueList; // the active slots, head first
    int _count = 0;
    std::vector<Ref<CrowdActorAi_Interaction>> _aiList;
    int _fixedInteractionCount = 0;
    std::optional<Vec3> _endQueuePosition;
    bool _canToFixed = true;
};

} // namespace AppLogic
