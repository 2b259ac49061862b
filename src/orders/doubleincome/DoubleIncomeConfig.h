#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

#include <vector>

namespace AppLogic {

struct DoubleIncomeConfig final : GameConfig<DoubleIncomeConfig> {
    int DoubleIncomeSystemUnlockLevel = 0;
    std::vector<int> DurationList; // seconds that the n-th activation adds; the last holds for all later ones
    int MaxActiveTime = 0; // seconds; while as much is left, no more is offered
    int MaxProcessPointCount = 0;
    float HandShowDuration = 0; // seconds, of the hand that points at its button
    float HandShowInterval = 0;
    int HandShowMinRating = 0, HandShowMaxRating = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, DoubleIncomeSystemUnlockLevel, DurationList, MaxActiveTime, MaxProcessPointCount, HandShowDuration,
            HandShowInterval, HandShowMinRating, HandShowMaxRating);
    }
};

} // namespace AppLogic
