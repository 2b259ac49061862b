#pragma once

#include "framework/messages/MessageSystem.h"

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

    /// As after `Subscription::Reset`, a send that is under way still calls the handlers.
    void Clear()
    {
        for (Subscription& subscription : _all)
            subscription.Reset();
        _all.clear();
    }

private:
    std::vector<Subscription> _all;
};

} // namespace Vornet
