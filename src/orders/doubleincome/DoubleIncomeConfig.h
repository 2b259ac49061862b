#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct DoubleIncomeConfig final : GameConfig<DoubleIncomeConfig> {
    int DoubleIncomeSystemUnlockLevel = 0;
    float HandShowDuration = 0; // seconds, of the hand that points at its button
    float HandShowInterval = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, DoubleIncomeSystemUnlockLevel, HandShowDuration, HandShowInterval);
    }
};

} // namespace AppLogic
