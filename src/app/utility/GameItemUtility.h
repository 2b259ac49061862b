#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <string_view>

namespace cfg {
struct GameCurrencyNum;
struct GameItem;
} // namespace cfg

namespace AppLogic {

class GameItemUtility {
public:
    /// Grants one item of any kind but a currency. Gives the cash of a dynamic-cash item, 0 for all others.
    /// An aircraft that is owned already pays its refund, which is always announced.
    static int64_t Add(const GameItem& item, std::string_view dataAnalysisSource, bool isSendMessage);

    /// Whether it is an aircraft that is owned already.
    static bool IsDuplicate(const GameItem& item);
    /// What a duplicate pays. None when its quality has no row.
    static const GameCurrencyNum* RefundOf(int aircraftId);
};

} // namespace AppLogic
