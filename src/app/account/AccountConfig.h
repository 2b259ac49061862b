#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"

namespace AppLogic {

/// What a new account starts with, and when it is asked for a review.
struct AccountConfig final : GameConfig<AccountConfig> {
    OrderedMap<GameCurrencyType, std::string> DefaultAccountCurrency; // amounts as decimal text
    std::vector<int> InAppReviewPopLevelList; // global ratings, rising
    std::vector<int> DefaultUnlockAircraftIdList;

    /// The choices for that list in a tool: each aircraft's label and id.
    static std::vector<std::pair<std::string, int>> GetAircraftIdList();

    template <class F> void Fields(F& f)
    {
        FIELDS(f, DefaultAccountCurrency, InAppReviewPopLevelList, DefaultUnlockAircraftIdList);
    }
};

} // namespace AppLogic
