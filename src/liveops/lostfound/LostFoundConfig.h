#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/Math.h"

namespace AppLogic {

struct LostFoundConfig final : GameConfig<LostFoundConfig> {
    int UnlockRating = 0;
    int DailyShowCountMax_Normal = 0;
    int DailyShowCountMax_Purchase = 0; // no purchase leads to it
    float CashRewardDayIncomeProportion = 0; // percent of a day's income
    Vec2 CashRewardDayIncomeFluctuate{0}; // the range of percent points that chance adds
    float AdRewardMultiple = 1;

    // Seconds
    int LaterRefreshNPCTimeWhenLogin = 0;
    int MaxWaitingTimeForClickNPC = 0;
    int TaskDuration = 0;
    int CooldownOnFail = 0;
    int CooldownOnSuccess = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, UnlockRating, DailyShowCountMax_Normal, DailyShowCountMax_Purchase);
        FIELDS(f, CashRewardDayIncomeProportion, CashRewardDayIncomeFluctuate, AdRewardMultiple);
        FIELDS(f, LaterRefreshNPCTimeWhenLogin, MaxWaitingTimeForClickNPC, TaskDuration, CooldownOnFail,
            CooldownOnSuccess);
    }
};

} // namespace AppLogic
