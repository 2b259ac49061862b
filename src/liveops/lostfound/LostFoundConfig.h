#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct LostFoundConfig final : GameConfig<LostFoundConfig> {
    int UnlockRating = 0;
    float TaskDuration = 0; // seconds

    template <class F> void Fields(F& f) { FIELDS(f, UnlockRating, TaskDuration); }
};

} // namespace AppLogic
