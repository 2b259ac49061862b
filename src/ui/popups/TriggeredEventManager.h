#pragma once

#include "ui/popups/TriggeredEvent.h"

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace AppLogic {

/// The pop-up queue: one event has the screen, the others wait in order of priority.
class TriggeredEventManager {
public:
    void Init();
    void Update();

    /// Registering a kind twice throws.
    template <class Event> void RegisterTriggeredEventType(TriggeredEventTypeInfo info)
    {
        Register(typeid(Event), info);
    }

    /// The queue owns the event. The reference reads as none once it is retired, and at once when it is dropped
    /// because one with its id is waiting.
    template <class Event> Ref<Event> AddTriggeredEvent(std::unique_ptr<Event> triggeredEvent)
    {
        const Ref<Event> added = *triggeredEvent;
        Add(std::move(triggeredEvent));
        return added;
    }

    bool AnyTriggeredEventInQueue() const { return !_queue.empty(); }
    bool HasActiveTriggeredEvent() const { return _active != nullptr; }

private:
    void Register(std::type_index kind, TriggeredEventTypeInfo info);
    void Add(std::unique_ptr<ITriggeredEvent> triggeredEvent);
    void RetireActive();
    void ActivateNext();
    void DropThoseThatGiveUp();

    std::unordered_map<std::type_index, TriggeredEventTypeInfo> _registry;
    std::unique_ptr<ITriggeredEvent> _active;
    std::vector<std::unique_ptr<ITriggeredEvent>> _queue; // highest priority first, then in order of arrival
};

} // namespace AppLogic
