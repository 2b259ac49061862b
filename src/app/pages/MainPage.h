#pragma once

#include "app/Prelude.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// The heads-up screen over the running map.
class MainPage final : public UIPage {
public:
    void PlayFunctionAreaAnim(bool /*isHide*/) { }

    bool OnMobileNativeBackEvent() override { return true; }
};

} // namespace AppLogic
