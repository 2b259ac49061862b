#pragma once

#include "app/Prelude.h"

#include <functional>
#include <string_view>

namespace AppLogic {

/// Redeems gift codes with the publisher's service, which knows what each holds and whether it was used.
class Redemption {
public:
    static constexpr size_t LongestCode = 32;

    /// Asks what the code holds, activates it, and only then pays. The player is told how it has ended, and then
    /// `onEnd`.
    static void Redeem(std::string_view typed, std::function<void(bool isPaid)> onEnd);
};

} // namespace AppLogic
