/*
 * Sorts an owner's points into service points, line and standing places, and decides who gets
 * which. An arriving passenger is given a point by OnReachEndPosition; after that, each released
 * point calls NotifyPrev, which draws the next passenger forward. The lists are built by
 * UpdateCount, while the number of running services is kept by the start and end calls and by
 * OnExit.
 */
#include "crowd/places/InteractionPointContext.h"

#include "crowd/Chance.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "crowd/places/InteractionPoint.h"
#include "platform/core/Log.h"
#include "sim/zones/InteractionPointOwner.h"

#include <functional>
#include <utility>

namespace AppLogic {

void InteractionPointContext::Init(InteractionPointOwner& owner)
{
    *this = {};
    _owner = owner;
    for (InteractionPoint* point : owner.GetInteractionPointList())
        point->Init(owner);
    UpdateCount();
}

void InteractionPointContext::UpdateCount()
{
    _count = 0;
    _fixedList = _queueList = _areaList = {};
    for (InteractionPoint* point : _owner->GetInteractionPointList()) {
        // Switched-off service and standing points stay in their lists but aren't counted; IsFree
        // passes over them at the time of choosing.
        _count += point->IsWorking();
        if (point->Type == InteractionPointType::Fixed)
            _fixedList.emplace_back(point);
        else if (point->Type == InteractionPointType::Area)
            _areaList.emplace_back(point);
        else if (point->IsWorking()) // nobody would move up past a slot that nobody can take
            _queueList.emplace_back(point);
    }
    // Drawn once and kept until the next count, even where the last slot leaves its position to
    // chance.
    _endQueuePosition = _queueList.empty() ? std::nullopt : std::optional(_queueList.back()->Position());
    _aiList.reserve(_count);
}

int InteractionPointContext::GetMaxCrowdCount() const
{
    return std::min(_count, _owner->GetMaxCrowdCount());
}

void InteractionPointContext::SetCanToFixed(bool canToFixed)
{
    if (std::exchange(_canToFixed, canToFixed) == canToFixed)
        return;
    // Each call brings the line forward, so the next free service point finds a new head of the
    // line. When the switch goes to false, NextFor names nobody and the loop changes nothing.
    for (const Ref<InteractionPoint>& point : _fixedList)
        if (point->IsFree())
            NotifyPrev(*point);
}

void InteractionPointContext::OnEnter(CrowdActorAi_Interaction& ai)
{
    _aiList.emplace_back(ai);
}

void InteractionPointContext::OnExit(CrowdActorAi_Interaction& ai)
{
    // Someone who leaves in the middle of a service would otherwise stay in the count of running
    // services. A second exit of the same passenger erases nothing and so counts nothing.
    if (std::erase(_aiList, &ai) > 0 && ai.State() == CrowdActorAi_InteractionState::Interaction)
        OnFixedInteractionEnd();
}

void InteractionPointContext::OnFixedInteractionEnd()
{
    if (--_fixedInteractionCount < 0)
        Log::Error("FixedInteractionCount < 0");
}

void InteractionPointContext::OnReachEndPosition(CrowdActorAi_Interaction& ai)
{
    InteractionPoint* point = _canToFixed ? GetNotOccupyFixed() : nullptr;
    if (!point)
        point = GetNotOccupyQueue();
    if (!point)
        point = GetNotOccupyArea();
    if (point)
        ai.SetTarget(*point);
}

InteractionPoint* InteractionPointContext::GetNotOccupyFixed() const
{
    return RandomWhere(_fixedList, std::mem_fn(&InteractionPoint::IsFree));
}

InteractionPoint* InteractionPointContext::GetNotOccupyQueue() const
{
    const auto slot = std::ranges::find_if(_queueList, &InteractionPoint::IsFree);
    return slot == _queueList.end() ? nullptr : slot->Get();
}

InteractionPoint* InteractionPointContext::GetNotOccupyArea() const
{
    return RandomWhere(_areaList, std::mem_fn(&InteractionPoint::IsFree));
}

/// The one who moves up frees a point in turn, so the whole line moves in this call.
void InteractionPointContext::NotifyPrev(InteractionPoint& freed)
{
    if (CrowdActorAi_Interaction* next = NextFor(freed))
        next->SetTarget(freed);
}

// With A and B in the two slots of the line and C standing, a freed service point calls A, A's
// slot then calls B, and B's slot calls C. C's standing place isn't in the line, so it calls
// nobody and the chain ends. An empty slot ends it as well.
CrowdActorAi_Interaction* InteractionPointContext::NextFor(const InteractionPoint& freed) const
{
    if (freed.IsFixed())
        return _canToFixed && !_queueList.empty() ? _queueList.front()->OccupiedActorAi() : nullptr;

    const auto slot = std::ranges::find(_queueList, &freed, &Ref<InteractionPoint>::Get);
    if (slot == _queueList.end())
        return nullptr;
    return slot + 1 == _queueList.end() ? NewestStanding() : slot[1]->OccupiedActorAi();
}

CrowdActorAi_Interaction* InteractionPointContext::NewestStanding() const
{
    CrowdActorAi_Interaction* newest = nullptr;
    // Of two who came at the same time, the one found first is kept.
    for (const Ref<InteractionPoint>& point : _areaList)
        if (auto* standing = point->OccupiedActorAi();
            standing && (!newest || standing->InitTime() > newest->InitTime()))
            newest = standing;
    return newest;
}

} // namespace AppLogic
