/*
 * Offers to exchange the waiting orders, by a free refresh or by a video. Both buttons end in
 * OnExchangeClick, which only asks the manager; the page closes when OrdersRefreshedEvent arrives,
 * so an attempt without that event leaves it open. Board changes meanwhile redraw the counts and
 * buttons.
 */
#include "orders/board/RefreshOrderPopUpPage.h"

#include "app/App.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/audio/AudioManager.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderManager.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

static void OnExchangeClick()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    App::Instance().OrderManager().TryRefreshOrders();
}

void RefreshOrderPopUpPage::Created()
{
    NoticePage::Created();
    _btnExchange->OnClick(&OnExchangeClick);
    _btnVideo->OnBtnClick = &OnExchangeClick;
    _timeLeft->Follow(&AppTimeUtil::GetSecondsToNextDay);
}

void RefreshOrderPopUpPage::Enabled()
{
    NoticePage::Enabled();
    Listen<OrdersRefreshedEvent>([this] { CloseSelf(); });
    Listen<OrderBoardChangeEvent>([this] { Refresh(); });
    Refresh();
}

void RefreshOrderPopUpPage::Refresh()
{
    const OrderManager& orders = App::Instance().OrderManager();
    const OrderConfig& config = OrderConfig::Instance();
    const int free = orders.FreeRefreshesLeftToday(), ads = orders.AdsRefreshesLeftToday();
    // The video comes up only once the free refreshes are used up. If nothing can be refreshed,
    // the exchange button takes its place, greyed out.
    const bool canRefresh = orders.CanRefreshOrders(), needsVideo = canRefresh && free == 0;
    _freeLeft->SetText(Fill("{0}/{1}", free, config.FreeRefreshOrderTimesInDay));
    _adsLeft->SetText(Fill("{0}/{1}", ads, config.AdsRefreshOrderTimesInDay));
    // At most one of the two reasons shows: with no refreshes left the new day is what counts,
    // even if no order waits either.
    _newDay->SetActive(free + ads == 0);
    _noOrder->SetActive(free + ads > 0 && !orders.HasOrderToRefresh());
    _btnVideo->Object().SetActive(needsVideo);
    _btnExchange->Object().SetActive(!needsVideo);
    _btnExchange->SetInteractable(canRefresh);
}

} // namespace AppLogic
