#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct SimInteractablePropConfig final : GameConfig<SimInteractablePropConfig> {
    int TrashUnlockLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, TrashUnlockLevel); }
};

} // namespace AppLogic
