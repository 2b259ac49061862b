#pragma once

#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/messages/MessageInfos.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Asks the player one question. `GameMessageManager` opens and fills it.
class MessageDialogPage final : public UIPage {
public:
    using Info = MessageDialogInfo;

    Link<SceneObject> TitleIconCheckMark, TitleTextExclamationMark;
    Link<Label> TitleText, ContentText, ConfirmText, CancelText;
    Link<Button> ConfirmButton, CancelButton;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, TitleIconCheckMark, TitleTextExclamationMark, TitleText, ContentText, ConfirmButton, CancelButton,
            ConfirmText, CancelText);
    }

    void Init(Info info);
    void UpdateTextAlignment(); // one line stands centred, several at the left

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void Update() override;
    void OnCloseBefore() override;

private:
    void OnConfirmClick() { Answer(_info.OnConfirm); }
    void OnCancelClick() { Answer(_info.OnCancel); }
    void Answer(std::function<void()> answer); // a copy, since it may refill the page
    void EndQuestion();

    Info _info;
};

} // namespace AppLogic
