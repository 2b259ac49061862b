/*
 * Shows exactly the one object that belongs to the current state and passes clicks on to the page.
 */
#include "app/ads/AdEventBtnCtrlBasic.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void AdEventBtnCtrlBasic::Created()
{
    // `OnBtnClick` is read at each click, so the page may set or replace it after creation.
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
    tmpTicketLeft->SetText(TicketsText());
}

} // namespace AppLogic
