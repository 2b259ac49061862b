#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct OrderConfig final : GameConfig<OrderConfig> {
    int OrderSystemUnlockLevel = 0;
    // How much of each order resource the player can collect, without a manager
    int ResourceOrderCapacity1 = 0, ResourceOrderCapacity2 = 0, ResourceOrderCapacity3 = 0, ResourceOrderCapacity4 = 0;
    int FreeRefreshOrderTimesInDay = 0, AdsRefreshOrderTimesInDay = 0;
    int DeliveriesPerAdsOrder = 4;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, OrderSystemUnlockLevel, ResourceOrderCapacity1, ResourceOrderCapacity2, ResourceOrderCapacity3,
            ResourceOrderCapacity4, FreeRefreshOrderTimesInDay, AdsRefreshOrderTimesInDay, DeliveriesPerAdsOrder);
    }
};

} // namespace AppLogic
