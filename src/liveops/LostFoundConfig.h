/*
 * Holds the rating setting for lost-and-found, 0 until Fields fills it in.
 */
#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct LostFoundConfig final : GameConfig<LostFoundConfig> {
    int UnlockRating = 0;

    template <class F> void Fields(F& f) { f("UnlockRating", UnlockRating); }
};

} // namespace AppLogic
