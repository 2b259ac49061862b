#include "app/ads/AdEventBtnCtrl.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "platform/core/Text.h"

namespace AppLogic {

void AdEventBtnCtrl::Init(AdEventId id)
{
    ID = id;
    _currentAdEventState = App::Instance().AdEventManager().GetAdEventState(id);
    OnStateChange(_currentAdEventState);
}

void AdEventBtnCtrl::UpdateState()
{
    if (App::Instance().AdEventManager().GetAdEventState(ID) != _currentAdEventState)
        Init(ID);
}

std::string AdEventBtnCtrl::TicketsText() const
{
    const int64_t tickets = App::Instance().AccountManager().GetCurrency(GameCurrencyType::AdTicket);
    return Fill("{0}/{1}", tickets, App::Instance().AdEventManager().GetAdTicketCost(ID));
}

void AdEventBtnCtrl::Enabled()
{
    App::Instance().AdEventManager().RegisterAdEventBtnInDisplay(*this);
}

void AdEventBtnCtrl::Disabled()
{
    App::Instance().AdEventManager().UnRegisterAdEventBtnInDisplay(*this);
}

} // namespace AppLogic
