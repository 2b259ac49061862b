#pragma once

#include "framework/messages/MessageSystem.h"
#include "platform/core/RunState.h"

#include <vector>

namespace Vornet {

/// A channel in front of the bus: messages wait until the end of the frame, and equal ones (by `==`) become one.
template <class T> class MergeMessageSystem {
public:
    static void Send(const T& newMessage)
    {
        Channel& channel = Platform::RunState<Channel>();
        for (const T& waiting : channel.Messages) {
            if (waiting == newMessage)
                return;
        }
        channel.Messages.push_back(newMessage);
        if (!std::exchange(channel.IsAddPushAction, true))
            MessageSystem::AddPushAction(&Push);
    }

private:
    struct Channel {
        std::vector<T> Messages;
        bool IsAddPushAction = false;
    };

    // Delivered messages stay in the list until the flush is over, so that a handler can't merge them in again.
    static void Push()
    {
        std::vector<T>& messages = Platform::RunState<Channel>().Messages;
        size_t begun = 0;
        try {
            while (begun < messages.size())
                MessageSystem::Send<T>(messages[begun++]);
        } catch (...) {
            messages.erase(messages.begin(), messages.begin() + begun);
            throw;
        }
        messages.clear();
    }
};

} // namespace Vornet
