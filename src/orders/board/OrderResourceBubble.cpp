/*
 * Shows what a terminal has stored of one order resource, and collects it on a tap. Init must come
 * first, because the other methods ask the manager by the terminal and currency that it sets. The
 * bubble keeps no amount of its own: RefreshData reads it anew and grows or shrinks the bubble to
 * match, so it has to be called after the stock changes. A successful tap does so itself, then
 * sends the icons flying.
 */
#include "orders/board/OrderResourceBubble.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/pages/MainPage.h"
#include "app/utility/GameCurrencyUtility.h"
#include "orders/board/OrderManager.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "progression/guides/TutorialUiRef.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

static FlyEffectsType FlyEffectOf(GameCurrencyType resource)
{
    switch (resource) {
    case GameCurrencyType::OrderResource2:
        return FlyEffectsType::OrderResource2;
    case GameCurrencyType::OrderResource3:
        return FlyEffectsType::OrderResource3;
    case GameCurrencyType::OrderResource4:
        return FlyEffectsType::OrderResource4;
    // Whatever has no case above flies as the first resource, so a further resource needs its own
    // case.
    default:
        return FlyEffectsType::OrderResource1;
    }
}

void OrderResourceBubble::Created()
{
    WorldUIElement::Created();
    btnClick->OnClick([this] { OnBtnClick(); });
}

void OrderResourceBubble::Init(const DevZoneModel& terminalZoneModel, GameCurrencyType currencyType, bool isTutorialRef)
{
    _terminalId = terminalZoneModel.Id();
    _currencyType = currencyType;
    imgCurrencyIcon->SetSprite(GameCurrencyUtility::GetCurrencySprite(currencyType));
    // Reads by the two ids set above, so it can't move ahead of them.
    RefreshData();
    // GetOrAdd reuses the reference on a repeated Init instead of adding a second one.
    if (isTutorialRef)
        Object().GetOrAdd<TutorialUiRef>().RegisterId("OrderBubble");
}

bool OrderResourceBubble::CanCollect() const
{
    const OrderManager& orders = App::Instance().OrderManager();
    const int64_t held = App::Instance().AccountManager().GetCurrency(_currencyType);
    // Any room is enough, even if not all of the stored amount fits: at a cap of 100, 99 held
    // passes and 100 doesn't.
    return orders.GetTerminalStoredCurrency(_terminalId, _currencyType) > 0
        && held < orders.GetOrderResourceMaxStorage(_currencyType);
}

void OrderResourceBubble::RefreshData()
{
    const OrderManager& orders = App::Instance().OrderManager();
    const int64_t stored = orders.GetTerminalStoredCurrency(_terminalId, _currencyType);
    const int limit = orders.GetTerminalMaxStorageByCurrencyType(_terminalId, _currencyType);
    textNumber->SetText(std::to_string(stored));
    // A limit of 0 would divide by zero and shows an empty bar instead. 20 stored of 80 fills a
    // quarter.
    imgProgressFill->SetFillAmount(limit > 0 ? static_cast<float>(stored) / static_cast<float>(limit) : 0);
    if (stored > 0)
        ToShowAnim();
    else
        ToHideAnim();
}

void OrderResourceBubble::ToShowAnim()
{
    // OutBack swings a little past full size before it settles; the hiding curve runs to 0 without
    // going past it.
    _resize = Scale(Object(), 1.f, {.Seconds = 0.318f, .Easing = Ease::OutBack});
}

void OrderResourceBubble::ToHideAnim()
{
    _resize = Scale(Object(), 0.f, {.Seconds = 0.318f, .Easing = Ease::OutCubic});
}

void OrderResourceBubble::OnBtnClick()
{
    // On false the method ends with the toast: no redraw, no flight.
    if (!App::Instance().OrderManager().CollectOrderResourceFromTerminalStorage(_terminalId, _currencyType))
        return GameMessageManager::AddHintToast({.DescriptionIdt = "Order_Resource_Max", .MessageId = 30128});
    RefreshData();
    PlayOrderResourcesGainEffect();
}

void OrderResourceBubble::PlayOrderResourcesGainEffect() const
{
    FlyOptions flight;
    // If there is no main page, the flight still starts, with the default end of FlyOptions.
    if (const auto* mainPage = UIManager::Instance().GetPage<MainPage>(UIPageId::MainPage))
        flight.End = mainPage->CurrencyEffectTargetPointOrderSystem->Object();
    App::Instance().CurrencyEffectHelper->FlyItemWorld(FlyEffectOf(_currencyType), Object().Position(), flight);
}

} // namespace AppLogic
