#include "ui/popups/TriggeredEventManager.h"

#include "app/states/AppStateMachine.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RewardsData.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "progression/guides/TutorialEvents.h"
#include "ui/popups/TriggeredEvents.h"

#include <algorithm>
#include <stdexcept>

namespace AppLogic {

void TriggeredEventManager::Init()
{
    RegisterTriggeredEventType<TriggeredEventOfflineEarning>({21000, 21001, 21000});
    RegisterTriggeredEventType<TriggeredEventTutorial>({10000, 20000, 10000});
    RegisterTriggeredEventType<TriggeredEventSevenDaySignIn>({900, 900, 900});
    RegisterTriggeredEventType<TriggeredEventOnlineDuration>({800, 800, 800});
    RegisterTriggeredEventType<TriggeredEventLastRoundRankingReward>({700, 700, 700});
    RegisterTriggeredEventType<TriggeredEventInAppReview>({201, 201, 200});
    RegisterTriggeredEventType<TriggeredEventFlowGraphLowPriority>({100, 101, 100});
}

void TriggeredEventManager::Register(std::type_index kind, TriggeredEventTypeInfo info)
{
    if (!_registry.emplace(kind, info).second)
        throw std::logic_error(std::string("A kind of pop-up is registered twice: ") + kind.name());
}

void TriggeredEventManager::Add(std::unique_ptr<ITriggeredEvent> triggeredEvent)
{
    ITriggeredEvent& added = *triggeredEvent;
    const std::string id = added.ID();
    const auto info = _registry.find(typeid(added));
    if (info == _registry.end())
        throw std::logic_error("The pop-up \"" + id + "\" is of a kind that isn't registered");

    const auto waitsAlready = [&](const auto& waiting) { return waiting->ID() == id && !waiting->IsFinished(); };
    if (!id.empty() && std::ranges::any_of(_queue, waitsAlready))
        return;

    added.OnCreate(info->second);
    const auto place = std::ranges::upper_bound(_queue, added.Priority(), std::greater(), &ITriggeredEvent::Priority);
    _queue.insert(place, std::move(triggeredEvent));
}

void TriggeredEventManager::Update()
{
    RetireActive();
    ActivateNext();
    DropThoseThatGiveUp();

    if (_active)
        _active->OnUpdate(true);
    for (size_t i = 0; i < _queue.size(); ++i) // an event may queue another
        _queue[i]->OnUpdate(false);
}

void TriggeredEventManager::RetireActive()
{
    if (!_active)
        return;
    if (_active->IsFinished()) {
        _active.reset();
    } else if (_active->CanInterrupt() && !_queue.empty() && _active->Priority() < _queue.back()->Priority()) {
        _active->OnInterrupt();
        _active.reset();
    }
}

void TriggeredEventManager::ActivateNext()
{
    // A pop-up leads back to the main page, which only the running simulation has.
    while (!_active && !_queue.empty() && AppStateMachine::Instance().IsActive(AppStateId::SimState)) {
        auto next = std::move(_queue.front());
        _queue.erase(_queue.begin());
        if (next->IsFinished()) // its owner completed it while it waited
            continue;
        _active = std::move(next);
        _active->OnActive();
    }
}

void TriggeredEventManager::DropThoseThatGiveUp()
{
    for (size_t i = 0; i < _queue.size();) {
        if (_queue[i]->NeedGiveUp() && (i > 0 || _active)) {
            _queue[i]->OnGiveUp();
            _queue.erase(_queue.begin() + static_cast<ptrdiff_t>(i));
        } else {
            ++i;
        }
    }
}

} // namespace AppLogic
