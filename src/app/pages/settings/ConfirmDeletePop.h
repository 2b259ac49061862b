#pragma once

#include "app/Prelude.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Deletes the player's profile and quits, once the number in its text has been typed.
/// The preferences and the cloud copy stay.
class ConfirmDeletePop final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("btnClose", _btnClose);
        f("btnBgClose", _btnBgClose);
        f("btnOk", _btnOk);
        f("descText", _descText);
        f("inputField", _inputField);
        f("btnOkUIEffect", _btnOkUIEffect);
    }

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnOpenBefore() override;

private:
    void UpdateStates();
    void Close();
    void DeleteProfile();

    Link<Button> _btnClose, _btnBgClose, _btnOk;
    Link<Label> _descText;
    Link<TextInput> _inputField;
    Link<GreyEffect> _btnOkUIEffect;
};

} // namespace AppLogic
