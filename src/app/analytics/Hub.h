#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "platform/core/Text.h"

namespace AppLogic {

/// The SDK's own analytics channel, as `AnalyticsManager` speaks to it.
class Hub {
public:
    struct Parameter {
        std::string_view Key;
        FillArgument Value;
    };

    /// Sends the event with the common parameters first.
    static void Event(std::string_view eventId, std::span<const Parameter> parameters);
    static void Event(std::string_view eventId, std::initializer_list<Parameter> parameters = {})
    {
        Event(eventId, std::span(parameters));
    }

    /// Sets a user property.
    static void Set(std::string_view key, const FillArgument& value);
    /// Sets the property that follows a currency's balance, if it has one.
    static void SetBalance(GameCurrencyType type);

    static std::string_view BuildKind(); // "debug" or "online"
};

} // namespace AppLogic
