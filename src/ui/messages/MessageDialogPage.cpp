/*
 * Shows one question at a time and reports how it ended. Both buttons and the back key go through
 * `Answer`, which runs the chosen callback and then closes the page. `EndQuestion` calls
 * `OnClose`, both on closing and when `Init` replaces the question.
 */
#include "ui/messages/MessageDialogPage.h"

#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/messages/GameMessageUIConfig.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void MessageDialogPage::Created()
{
    UIPage::Created();
    ConfirmButton->OnClick([this] { OnConfirmClick(); });
    CancelButton->OnClick([this] { OnCancelClick(); });
}

void MessageDialogPage::Update()
{
    // Closing this way calls neither `OnConfirm` nor `OnCancel`, only `OnClose`.
    if (_info.AskedBy && !UIManager::Instance().IsPageOpen(*_info.AskedBy))
        CloseSelf();
}

void MessageDialogPage::Init(Info info)
{
    EndQuestion();
    _info = std::move(info);

    const auto& config = GameMessageUIConfig::Instance();
    const auto orDefault = [](const std::string& text, const std::string& idt) {
        return text.empty() ? UiUtility::GetText(idt) : text;
    };
    TitleText->SetText(_info.Title);
    ContentText->SetText(_info.Content);
    ConfirmText->SetText(orDefault(_info.ConfirmText, config.MessageDialogPage_ConfirmIdt));
    CancelText->SetText(orDefault(_info.CancelText, config.MessageDialogPage_CancelIdt));
    CancelButton->Object().SetActive(_info.IsShowCancel);
    TitleIconCheckMark->SetActive(_info.TitleType == TitleIconType::CheckMark);
    TitleTextExclamationMark->SetActive(_info.TitleType == TitleIconType::ExclamationMark);
}

void MessageDialogPage::UpdateTextAlignment()
{
    // The layout is rebuilt first, so that the line count is that of the new text at its final
    // width.
    RebuildNow(*Object().Get<UiRect>());
    ContentText->Align = ContentText->LineCount() == 1 ? Alignment::Centre : Alignment::Left;
}

void MessageDialogPage::Answer(std::function<void()> answer)
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    // Callbacks are optional, and calling an empty `std::function` would throw.
    if (answer)
        answer();
    CloseSelf();
}

void MessageDialogPage::EndQuestion()
{
    // `_info` is emptied before the call, so a second `EndQuestion` finds no callback and
    // `OnClose` runs once per question.
    if (const Info ended = std::exchange(_info, {}); ended.OnClose)
        ended.OnClose();
}

void MessageDialogPage::OnCloseBefore()
{
    AudioManager::PlaySound(AudioClipName::CloseUI);
    UIPage::OnCloseBefore();
    EndQuestion();
}

bool MessageDialogPage::OnMobileNativeBackEvent()
{
    // Counts as cancelling even when the cancel button is hidden.
    OnCancelClick();
    return false;
}

} // namespace AppLogic
