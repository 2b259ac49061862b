#pragma once

#include "app/Prelude.h"
#include "platform/host/PhoneBridge.h"

namespace AppLogic {

/// The way to the phone's side of the SDK and back.
class Phone {
public:
    /// From now on the answers that stand in the fixed table are heard; all others are ignored.
    static void Listen();

    static void Call(std::string_view method, const PhoneValue& argument = {}) { Ask(method, argument); }

    /// A result of another kind reads as false, 0 or empty.
    template <class Result> static Result Get(std::string_view method, const PhoneValue& argument = {})
    {
        const PhoneValue value = Ask(method, argument);
        const Result* result = std::get_if<Result>(&value);
        return result ? *result : Result();
    }

private:
    static PhoneValue Ask(std::string_view method, const PhoneValue& argument);
};

} // namespace AppLogic
