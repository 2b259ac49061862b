#pragma once

#include "app/Prelude.h"
#include "ui/pages/UIPage.h"

namespace Platform {
class Button;
}

namespace AppLogic {

/// A page with one sentence, which its cross, a tap beside it and the back key all leave.
class NoticePage : public UIPage {
public:
    Link<Button> BtnClose, BtnBgClose;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnClose, BtnBgClose);
    }

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    virtual void Leave() = 0;
};

/// Says that the shop isn't open. Its app state owns it.
class ShopPage final : public NoticePage {
    void Leave() override;
};

/// Says that no codes can be redeemed.
class CDKeyPop final : public NoticePage {
    void Leave() override { CloseSelf(); }
};

} // namespace AppLogic
