#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// A page that its cross, a tap beside it and the back key all leave.
class NoticePage : public UIPage {
public:
    Link<Button> BtnClose, BtnBgClose;
    std::vector<AudioClipName> LeaveSounds{AudioClipName::CloseUI};

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnClose, BtnBgClose, LeaveSounds);
    }

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    virtual void Leave() { CloseSelf(); }
};

/// A page that an app state owns: leaving goes back to the state before, which closes it.
class StatePage : public NoticePage {
protected:
    void Leave() override;
};

} // namespace AppLogic
