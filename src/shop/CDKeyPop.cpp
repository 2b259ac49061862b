#include "shop/CDKeyPop.h"

#include "framework/audio/ClickSound.h"
#include "shop/Redemption.h"

namespace AppLogic {

void CDKeyPop::Created()
{
    NoticePage::Created();
    _code->Changed.Add([this](const std::string&) { SetWaiting(_isWaiting); });
    OnClickWithSound(*_btnRedeem, [this] { OnBtnRedeemClick(); });
}

void CDKeyPop::OnOpenBefore()
{
    NoticePage::OnOpenBefore();
    _code->SetText("");
    SetWaiting(false);
}

void CDKeyPop::OnBtnRedeemClick()
{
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
