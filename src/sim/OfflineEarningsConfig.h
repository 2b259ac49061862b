#pragma once

#include "app/Prelude.h"
#include "config/enums/AdEventId.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// What the airport earns while the player is away. Times are real seconds.
struct OfflineEarningsConfig final : GameConfig<OfflineEarningsConfig> {
    int Offline_Triggertime = 0; // shorter absences are forgotten
    int OfflineEarningsBaseMaxTime = 0;
    int OfflineEarningsMaxTime = 0; // whatever hired managers add
    float Offline_B1 = 0; // the share of the day income that is paid
    Vec2 Offline_C1{0}; // the range of the random factor
    int Offline_AD = 0; // the multiple of a claim by ad
    float OfflineRewardPage_ExitBtnShowTime = 0;
    AdEventId OfflineEarningsADBtnEventID{};
    int OfflineOrderRewardMaxCount_Default = 0;
    int OfflineOrderRewardMaxCount_Manager = 0;
    int OfflineOrderRewardProductivity = 0; // the time that a full schedule takes for one order resource
    int OfflineOrderRewardMinEarn = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Offline_Triggertime, OfflineEarningsBaseMaxTime, OfflineEarningsMaxTime, Offline_B1, Offline_C1,
            Offline_AD, OfflineRewardPage_ExitBtnShowTime, OfflineEarningsADBtnEventID,
            OfflineOrderRewardMaxCount_Default, OfflineOrderRewardMaxCount_Manager, OfflineOrderRewardProductivity,
            OfflineOrderRewardMinEarn);
    }
};

} // namespace AppLogic
