#pragma once

#include "app/App.h"
#include "ui/popups/TriggeredEventManager.h"
#include "ui/popups/TriggeredEvents.h"

namespace AppLogic {

/// An owner's hold on its pop-up event, of which there is one at a time.
template <class Event> class KeptEvent {
public:
    /// Nothing while the last one still waits or shows.
    template <class... Arguments> void Queue(Arguments... arguments)
    {
        if (!_event)
            _event = App::Instance().TriggeredEventManager().AddTriggeredEvent(Event::New(std::move(arguments)...));
    }

    void Complete()
    {
        if (_event)
            _event->Complete();
        _event.Reset();
    }

private:
    Ref<Event> _event;
};

} // namespace AppLogic
