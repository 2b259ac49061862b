#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct QuickBuyConfig final : GameConfig<QuickBuyConfig> {
    float CompleteCashCostDiamondMultiple = 0; // missing cash costs this much more than cash from a pack
    float DiamondsRequiredPerItem = 0; // for each unit of an order resource

    template <class F> void Fields(F& f) { FIELDS(f, CompleteCashCostDiamondMultiple, DiamondsRequiredPerItem); }
};

} // namespace AppLogic
