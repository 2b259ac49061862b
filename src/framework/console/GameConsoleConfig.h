#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"

namespace Vornet {

/// Whether there is a developer console. Its panels hand out money, so a shipped build says `IsDebug` false.
struct GameConsoleConfig : GameConfig<GameConsoleConfig> {
#ifdef NDEBUG
    bool IsDebug = false;
#else
    bool IsDebug = true;
#endif
    int MaxLogCount = 200; // of each kind
    Platform::Vec2 NativeResolution{1080, 1920}; // the screen that the layout is made for
    bool IsShowFps = true;

    template <class F> void Fields(F& f) { FIELDS(f, IsDebug, MaxLogCount, NativeResolution, IsShowFps); }
};

} // namespace Vornet
