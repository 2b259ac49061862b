#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// Takes a gift code.
class CDKeyPop final : public NoticePage {
public:
    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, _code, _btnRedeem);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnBtnRedeemClick();
    void SetWaiting(bool isWaiting);

    Link<TextInput> _code;
    Link<Button> _btnRedeem;
    bool _isWaiting = false; // for the service
};

} // namespace AppLogic
