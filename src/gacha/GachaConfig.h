#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct GachaConfig final : GameConfig<GachaConfig> {
    bool IsOpenV2System = true; // which of the two managers is live

    template <class F> void Fields(F& f) { FIELDS(f, IsOpenV2System); }
};

} // namespace AppLogic
