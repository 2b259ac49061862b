#include "app/ads/AdEventBtnCtrl.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"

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

void AdEventBtnCtrl::Enabled()
{
    App::Instance().AdEventManager().RegisterAdEventBtnInDisplay(*this);
}

void AdEventBtnCtrl::Disabled()
{
    App::Instance().AdEventManager().UnRegisterAdEventBtnInDisplay(*this);
}

} // namespace AppLogic
