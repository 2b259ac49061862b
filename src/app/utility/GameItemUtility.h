#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <string_view>

namespace cfg {
struct GameItem;
}

namespace AppLogic {

class GameItemUtility {
public:
    /// Grants one item of any kind but a currency. Gives the cash of a dynamic-cash item, 0 for all others.
    static int64_t Add(const GameItem& item, std::string_view dataAnalysisSource, bool isSendMessage);
};

} // namespace AppLogic
