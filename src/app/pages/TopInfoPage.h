#pragma once

#include "app/Prelude.h"
#include "ui/pages/UIPage.h"

namespace Platform {
class UiRect;
}

namespace AppLogic {

/// The top bar: global rating, power, clock and currencies.
class TopInfoPage final : public UIPage {
public:
    Link<UiRect> CameraFocusMask; // the part of the screen that the bar covers
    Link<UiRect> rectCash, rectDiamond, rectGold, rectWidget, rectExp; // where flying icons land

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("CameraFocusMask", CameraFocusMask);
        f("rectCash", rectCash);
        f("rectDiamond", rectDiamond);
        f("rectGold", rectGold);
        f("rectWidget", rectWidget);
        f("rectExp", rectExp);
    }

    void SetCenteredState(bool /*isCentered*/) { }

    bool OnMobileNativeBackEvent() override { return true; }
};

} // namespace AppLogic
