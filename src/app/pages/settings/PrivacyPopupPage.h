#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Asks for consent to the terms of service and the privacy policy. Only agreeing closes it.
class PrivacyPopupPage final : public UIPage {
public:
    Link<Label> TextContent;
    Link<Button> BtnPriveacyPolicy, BtnTos, BtnAgree;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, TextContent, BtnPriveacyPolicy, BtnTos, BtnAgree);
    }

    bool OnMobileNativeBackEvent() override { return false; }

protected:
    void Created() override;
    void Started() override;
};

} // namespace AppLogic
