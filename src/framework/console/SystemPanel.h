#pragma once

#include <functional>

namespace Vornet {

/// The console's first tab: screen, version, quality, language and machine.
struct SystemPanel {
    bool IsShowFps = true;
    std::function<void()> ShowMediationDebugger; // may be none

    void Draw();
};

} // namespace Vornet
