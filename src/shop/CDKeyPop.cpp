#include "shop/CDKeyPop.h"

#include "framework/audio/AudioManager.h"
#include "shop/Redemption.h"

namespace AppLogic {

void CDKeyPop::Created()
{
    NoticePage::Created();
    _code->Changed.Add([this](const std::string&) { SetWaiting(_isWaiting); });
    _btnRedeem->OnClick([this] { OnBtnRedeemClick(); });
}

void CDKeyPop::OnOpenBefore()
{
    NoticePage::OnOpenBefore();
    _code->SetText("");
    SetWaiting(false);
}

void CDKeyPop::OnBtnRedeemClick()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    SetWaiting(true);
    Redemption::Redeem(_code->Text(), [page = Ref(*this)](bool isPaid) {
        if (page && isPaid)
            page->CloseSelf();
        else if (page)
            page->SetWaiting(false);
    });
}

void CDKeyPop::SetWaiting(bool isWaiting)
{
    _isWaiting = isWaiting;
    _btnRedeem->SetInteractable(!isWaiting && !_code->Text().empty());
}

} // namespace AppLogic
