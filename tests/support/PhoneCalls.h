#pragma once

#include "platform/host/PhoneStandIn.h"

#include <algorithm>
#include <memory>

/// Notes what the game says to the phone, from its making on.
class PhoneCalls {
public:
    explicit PhoneCalls(Platform::PhoneStandIn& phone) : _calls(std::make_shared<std::vector<Call>>())
    {
        phone.OnCall = [calls = _calls](const Call& call) { calls->push_back(call); };
    }

    int Count(std::string_view method) const
    {
        return static_cast<int>(std::ranges::count(*_calls, method, &Call::Method));
    }

    /// The value under `key` in each call of that method that has one; of one event only, if it is named.
    std::vector<std::string> Values(std::string_view method, std::string_view key, std::string_view eventId = {}) const
    {
        std::vector<std::string> values;
        for (const Call& call : *_calls) {
            const auto* map = std::get_if<Platform::PhoneMap>(&call.Argument);
            if (call.Method != method || !map || (!eventId.empty() && Platform::TextIn(*map, "eventId") != eventId))
                continue;
            if (std::string value = Platform::TextIn(*map, key); !value.empty())
                values.push_back(std::move(value));
        }
        return values;
    }

private:
    using Call = Platform::PhoneStandIn::CallRecord;

    std::shared_ptr<std::vector<Call>> _calls;
};
