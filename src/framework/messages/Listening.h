#pragma once

#include "framework/messages/Subscriptions.h"

namespace Vornet {

/// A component or page, of the class `Base`, that hears messages while it is enabled.
template <class Base> class Listening : public Base {
protected:
    /// For `Enabled`: from there on, the handler hears each of these messages until `Disabled`.
    template <class... Messages, class Handler> void Listen(const Handler& handler)
    {
        _subscriptions.Add<Messages...>(handler);
    }

    void Disabled() override
    {
        Base::Disabled();
        _subscriptions.Clear();
    }

private:
    Subscriptions _subscriptions;
};

} // namespace Vornet
