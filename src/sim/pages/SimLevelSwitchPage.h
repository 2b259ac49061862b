#pragma once

#include "app/Prelude.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// A page without widgets, at which the back key stops.
class SimLevelSwitchPage final : public UIPage {
public:
    bool OnMobileNativeBackEvent() override { return false; }
};

} // namespace AppLogic
