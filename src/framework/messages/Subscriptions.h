#pragma once

#include "framework/messages/MessageSystem.h"

#include <utility>
#include <vector>

namespace Vornet {

/// Handlers that leave the bus together, such as those of a page while it is enabled.
class Subscriptions {
public:
    /// One handler for each of these messages.
    template <class... Messages, class Handler> void Add(const Handler& handler)
    {
        (_all.push_back(MessageSystem::Subscribe<Messages>(handler)), ...);
    }

    /// As after `Subscription::Reset`, a send that is under way still calls the handlers, unless this is destroyed.
    void Clear()
    {
        for (Subscription& subscription : _all)
            subscription.Reset();
        _cleared = std::exchange(_all, {});
    }

private:
    std::vector<Subscription> _all, _cleared;
};

} // namespace Vornet
