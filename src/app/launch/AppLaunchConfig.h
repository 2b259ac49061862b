#pragma once

#include "app/Prelude.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

struct AppLaunchConfig final : GameConfig<AppLaunchConfig> {
    std::string GameMainName = "GameMain"; // names the main scene
    std::vector<std::string> LoadTips; // text ids
    float RotationDuration = 4; // seconds between tips

    template <class F> void Fields(F& f) { FIELDS(f, GameMainName, LoadTips, RotationDuration); }
};

} // namespace AppLogic
