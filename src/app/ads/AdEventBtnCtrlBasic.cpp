#include "app/ads/AdEventBtnCtrlBasic.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void AdEventBtnCtrlBasic::Created()
{
    btn->OnClick([this] {
        if (OnBtnClick)
            OnBtnClick();
    });
}

void AdEventBtnCtrlBasic::OnStateChange(AdEventState state)
{
    goWatchAd->SetActive(state == AdEventState::Ready);
    goLoadingAd->SetActive(state == AdEventState::SDKLoading);
    goNoAd->SetActive(state == AdEventState::NoAds);
    goUseAdTickets->SetActive(state == AdEventState::AdTicket);

    if (state == AdEventState::AdTicket) {
        const int64_t tickets = App::Instance().AccountManager().GetCurrency(GameCurrencyType::AdTicket);
        tmpTicketLeft->SetText(Fill("{0}/{1}", tickets, App::Instance().AdEventManager().GetAdTicketCost(ID)));
    }
}

} // namespace AppLogic
