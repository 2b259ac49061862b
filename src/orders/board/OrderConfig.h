#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct OrderConfig final : GameConfig<OrderConfig> {
    int OrderSystemUnlockLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, OrderSystemUnlockLevel); }
};

} // namespace AppLogic
