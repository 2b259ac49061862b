#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace AppLogic {

/// Amounts and durations as the player reads them.
class FormatUtility {
public:
    static std::string FormatMoney(int64_t value); // "9,999,999", then "10.00M"
    static std::string FormatDiamond(int64_t value);
    /// One decimal unless it is zero: "2,345.7", "+3". Empty without a number.
    static std::string FormatNumber(
        std::optional<double> number, bool useSeparator = true, bool showPositiveSign = false);

    static std::string FormatTime(double seconds) { return FormatTimeLocalize(seconds, "0"); }
    /// The largest unit that isn't zero, and the next smaller one unless that is zero.
    static std::string FormatTimeLocalize(double seconds, std::string_view numberFormat);
};

} // namespace AppLogic
