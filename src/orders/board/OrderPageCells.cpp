/*
 * Fills the cells of the order page: stock, order costs and slots. SetData sets up a cell from
 * what it is handed, and a slot cell keeps only the slot's id, by which Update and the clicks ask
 * the manager for the slot as it is now. No cell holds on to a model, since the manager makes them
 * anew. Clicks are passed to the manager, which decides what becomes of them.
 */
#include "orders/board/OrderPageCells.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "orders/board/OrderManager.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/quickbuy/DiamondPayment.h"
#include "shop/quickbuy/QuickOrderResourcesPage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/widgets/NumberRoller.h"

namespace AppLogic {

void OrderStorageCell::SetData(GameCurrencyType resource, bool rolls)
{
    const App& app = App::Instance();
    const bool isUnlocked = OrderManager::IsResourceUnlocked(resource);
    _icon->SetSprite(GameCurrencyUtility::GetCurrencySprite(resource));
    _icon->SetAlpha(isUnlocked ? 1 : 0.4f);
    _stock->SetActive(isUnlocked);
    _locked->SetActive(!isUnlocked);
    _held->SetTargetValue(app.AccountManager().GetCurrency(resource), rolls);
    _cap->SetText(Fill("/{0}", app.OrderManager().GetOrderResourceMaxStorage(resource)));
    // Set even while the resource is unlocked and this label isn't needed; a resource without an
    // unlock rating then gives 0.
    _unlockRating->SetText(std::to_string(OrderManager::UnlockRatingOf(resource).value_or(0)));
}

void OrderCostCell::SetData(const GameCurrencyNum& cost, bool isFree)
{
    // A free cost never counts as short, whatever the stock. Otherwise, 3 held of 5 needed shows
    // "3" in the short colour beside "/5".
    const bool isShort = !isFree && !GameCurrencyUtility::Check(cost);
    _icon->SetSprite(cost.GetCurrencySprite());
    _covered->SetActive(!isShort);
    _short->SetActive(isShort);
    _held->SetText(isFree ? UiUtility::GetText("OrderPage_Free")
                          : std::to_string(App::Instance().AccountManager().GetCurrency(cost.Type)));
    // The empty value takes the colour back, or a cell that was short before would keep it after
    // the stock has grown.
    _held->SetOverrideColour(isShort ? std::optional(_shortColour) : std::nullopt);
    _needed->SetText(Fill("/{0}", cost.Num));
    _needed->Object().SetActive(!isFree);
}

void OrderSlotCell::Created()
{
    // The button of a short order leads to the same place as the one of a covered order, so
    // TryDeliver has to deal with missing costs.
    for (const Link<Button>& button : {_btnDeliver, _btnShort})
        button->OnClick([this] { OnDeliverClick(); });
    _btnVideo->OnBtnClick = [this] { OnDeliverClick(); };
    OnClickWithSound(*_btnUnlock->Btn, [this] { OnUnlockClick(); });
}

void OrderSlotCell::SetData(const OrderSlotModel& slot)
{
    using enum OrderSlotPhase;
    // Must be set before the Update below, which finds the slot by this id.
    _slotId = slot.Id();
    _locked->SetActive(slot.Phase == Locked);
    _empty->SetActive(slot.Phase == Empty);
    _waiting->SetActive(slot.Phase == Waiting);
    _delivering->SetActive(slot.Phase == Delivering);
    // An empty slot has nothing to fill in, and a delivery is drawn by Update alone.
    if (slot.Phase == Locked)
        ShowLocked(slot);
    else if (slot.Phase == Waiting)
        ShowWaiting(slot);
    // Draws a delivery at once, so that the cell doesn't show old progress until the next frame.
    Update();
}

void OrderSlotCell::ShowLocked(const OrderSlotModel& slot)
{
    // No cost means that the slot isn't bought; the button goes, and the text names the rating
    // that opens it.
    const GameCurrencyNum* cost = slot.UnlockCost();
    _btnUnlock->Object().SetActive(cost != nullptr);
    if (cost)
        _btnUnlock->Show(*cost);
    _lockedDetail->SetText(cost ? UiUtility::GetText("OrderPage_SlotForGood")
                                : UiUtility::GetText("OrderPage_SlotAtRating", slot.UnlockRating().value_or(0)));
}

void OrderSlotCell::ShowWaiting(const OrderSlotModel& slot)
{
    _costs->Show<OrderCostCell>(slot.Order->Costs,
        [&](OrderCostCell& cell, const GameCurrencyNum& cost) { cell.SetData(cost, /*isFree=*/slot.IsAdsOrder); });
    _rewards->Show<OrderResourcesItem>(
        slot.Rewards, [](OrderResourcesItem& cell, const GameCurrencyNum& reward) { cell.SetData(reward); });
    _exp->SetText(Fill("+{0}", slot.Order->OrderRatingExp));
    // Hides the label together with its surroundings at the highest rating, where AddExp keeps no
    // experience.
    _exp->Object().Parent()->SetActive(App::Instance().OrderManager().NextRatingExp().has_value());

    // The three conditions exclude each other, so exactly one button shows: video first, then
    // deliver or short by the stock.
    _btnVideo->Object().SetActive(slot.NeedsVideo);
    _btnDeliver->Object().SetActive(!slot.NeedsVideo && slot.IsReadyToDeliver());
    _btnShort->Object().SetActive(!slot.NeedsVideo && !slot.IsReadyToDeliver());
}

void OrderSlotCell::Update()
{
    const OrderSlotModel* slot = App::Instance().OrderManager().FindSlot(_slotId);
    if (!slot || slot->Phase != OrderSlotPhase::Delivering)
        return;
    // With 30 of 120 seconds left this is 0.75: the bar is three quarters full and the plane has
    // flown three quarters of its way.
    const float done = Clamp01(static_cast<float>(1 - slot->SecondsLeft() / slot->Order->CompletionTime));
    _timeLeft->Show(slot->SecondsLeft());
    _progress->SetFillAmount(done);
    _plane->SetPosition({done * _planeWay, 0});
}

void OrderSlotCell::OnDeliverClick()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    App::Instance().OrderManager().TryDeliver(_slotId, Object());
}

void OrderSlotCell::OnUnlockClick() const
{
    OrderManager& orders = App::Instance().OrderManager();
    // Relies on ShowLocked, which shows this button only for a slot that has a cost; both pointers
    // are used untested.
    const GameCurrencyNum& cost = *orders.FindSlot(_slotId)->UnlockCost();
    // Diamonds pass through HasDiamondsOrOffersMore first, and a false from it ends the click
    // here. Other currencies go straight to the manager.
    if (cost.Type != GameCurrencyType::Diamond || HasDiamondsOrOffersMore(cost.Num))
        orders.TryUnlockSlot(_slotId);
}

} // namespace AppLogic
