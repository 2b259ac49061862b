/*
 * Keeps an ad button's look in step with its placement, and the button on the manager's list while
 * it works. `Init` refreshes everything; `UpdateState`, which the manager polls, calls it only
 * when something visible changed.
 */
#include "app/ads/AdEventBtnCtrl.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "framework/localization/UiUtility.h"

namespace AppLogic {

static int64_t TicketsOwned()
{
    return App::Instance().AccountManager().GetCurrency(GameCurrencyType::AdTicket);
}

void AdEventBtnCtrl::Init(AdEventId id)
{
    AdEventManager& ads = App::Instance().AdEventManager();
    // Must come before the new ID is stored: the manager resets the show count of the ID the
    // button still holds.
    if (id != ID)
        ads.UnRegisterAdEventBtnInDisplay(*this);
    ID = id;
    if (ID == NoPlacement)
        return;

    if (IsWorking())
        ads.RegisterAdEventBtnInDisplay(*this);
    _currentAdEventState = ads.GetAdEventState(id);
    _shownTickets = TicketsOwned();
    OnStateChange(_currentAdEventState);
}

void AdEventBtnCtrl::UpdateState()
{
    if (ID == NoPlacement)
        return;
    const AdEventState state = App::Instance().AdEventManager().GetAdEventState(ID);
    // The ticket text shows the owned count, so going from 3 to 2 redraws although the state stays
    // `AdTicket`.
    if (state != _currentAdEventState || (state == AdEventState::AdTicket && TicketsOwned() != _shownTickets))
        Init(ID);
}

std::string AdEventBtnCtrl::TicketsText() const
{
    return UiUtility::GetText("AdButton_Tickets", App::Instance().AdEventManager().GetAdTicketCost(ID), TicketsOwned());
}

void AdEventBtnCtrl::Enabled()
{
    Init(ID);
}

void AdEventBtnCtrl::Disabled()
{
    App::Instance().AdEventManager().UnRegisterAdEventBtnInDisplay(*this);
}

} // namespace AppLogic
