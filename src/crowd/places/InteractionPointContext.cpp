#include "crowd/places/InteractionPointContext.h"

#include "crowd/Chance.h"
#include "crowd/ai/CrowdActorAi_Interaction.h"
#include "crowd/places/InteractionPoint.h"
#include "sim/zones/InteractionPointOwner.h"

#include <utility>

namespace AppLogic {

void InteractionPointContext::Init(InteractionPointOwner& owner)
{
    *this = {};
    _owner = owner;
    for (InteractionPoint* point : owner.GetInteractionPointList()) {
        point->Init(owner);
        _count += point->IsWorking();
        if (point->Type == InteractionPointType::Fixed)
            _fixedList.emplace_back(point);
        else if (point->Type == InteractionPointType::Area)
            _areaList.emplace_back(point);
        else if (point->IsWorking()) // nobody would move up past a slot that nobody can take
            _queueList.emplace_back(point);
    }
    if (!_queueList.empty())
        _endQueuePosition = _queueList.back()->Position();
}

int InteractionPointContext::GetMaxCrowdCount() const
{
    return std::min(_count, _owner->GetMaxCrowdCount());
}

void InteractionPointContext::SetCanToFixed(bool canToFixed)
{
    if (std::exchange(_canToFixed, canToFixed) == canToFixed)
        return;
    for (const Ref<InteractionPoint>& point : _fixedList)
        if (point->IsFree())
            NotifyPrev(*point);
}

void InteractionPointContext::OnReachEndPosition(CrowdActorAi_Interaction& ai)
{
    if (InteractionPoint* point = FindFreePoint())
        ai.SetTarget(*point);
}

InteractionPoint* InteractionPointContext::FindFreePoint() const
{
    const auto isFree = [](const InteractionPoint& point) { return point.IsFree(); };
    if (InteractionPoint* service = _canToFixed ? RandomWhere(_fixedList, isFree) : nullptr)
        return service;
    for (const Ref<InteractionPoint>& slot : _queueList)
        if (slot->IsFree())
            return slot.Get();
    return RandomWhere(_areaList, isFree);
}

/// The one who moves up frees a point in turn, so the whole line moves in this call.
void InteractionPointContext::NotifyPrev(InteractionPoint& freed)
{
    if (CrowdActorAi_Interaction* next = NextFor(freed))
        next->SetTarget(freed);
}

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
    for (const Ref<InteractionPoint>& point : _areaList)
        if (auto* standing = point->OccupiedActorAi();
            standing && (!newest || standing->InitTime() > newest->InitTime()))
            newest = standing;
    return newest;
}

} // namespace AppLogic
