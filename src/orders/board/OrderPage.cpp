/*
 * Draws the order page from the order manager and the account, and redraws it when one of them
 * reports a change. Created wires the buttons, Enabled subscribes and draws once, and Refresh does
 * the drawing for all of these messages. The page keeps no copy of the board, so a change must
 * have reached the manager or the account before its message arrives.
 */
#include "orders/board/OrderPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/FeatureJumps.h"
#include "config/TableManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "orders/board/OrderManager.h"
#include "orders/board/OrderPageCells.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIManager.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

void OrderPage::Created()
{
    StatePage::Created();
    OnClickWithSound(*_btnAssistant, [] {
        AppStateMachine::Instance().GetState<OrderPageState>(AppStateId::OrderPageState).OnBtnOrderAssistantRedirect();
    });
    OnClickWithSound(*_btnRefresh, [] { UIManager::Instance().OpenPage(UIPageId::RefreshOrderPopUpPage); });
}

void OrderPage::Enabled()
{
    StatePage::Enabled();
    Listen<OrderBoardChangeEvent, OrderResetOnDayPassEvent, GlobalRatingChangeEvent>(
        [this] { Refresh(/*rolls=*/true); });
    Listen<AccountManager::CurrencyChangedEvent>([this](const AccountManager::CurrencyChangedEvent& change) {
        // Other currencies, and resources that are still locked, cause no redraw, which spares
        // filling both lists again.
        if (OrderManager::IsResourceUnlocked(change.Type))
            Refresh(/*rolls=*/true);
    });
    Refresh(/*rolls=*/false);
}

void OrderPage::Refresh(bool rolls)
{
    _storage->Show<OrderStorageCell>(TableManager::Tables().TbOrderResourceUnlockInfo.DataList(),
        [&](OrderStorageCell& cell, const OrderResourceUnlockInfo& row) { cell.SetData(row.CurrencyType, rolls); });
    ShowRating();
    ShowAssistant();
    _btnRefresh->Object().SetActive(App::Instance().OrderManager().IsRefreshUnlocked());
    // Slots are handed over only for the length of the call; each cell remembers just the id.
    _slots->Show<OrderSlotCell>(App::Instance().OrderManager().Slots(),
        [](OrderSlotCell& cell, const OrderSlotModel& slot) { cell.SetData(slot); });
}

void OrderPage::ShowRating()
{
    const OrderManager& orders = App::Instance().OrderManager();
    const std::optional<int> next = orders.NextRatingExp();
    const int exp = orders.CurrentRatingExp();
    _rating->SetText(std::to_string(orders.CurrentSimLevelOrderRating()));
    // Without a next step the rating is at its highest: the text says so and the bar is full.
    // Otherwise 30 of 120 reads "30/120" and fills a quarter; the casts keep the division from
    // cutting down to 0.
    _ratingExp->SetText(next ? Fill("{0}/{1}", exp, *next) : UiUtility::GetText("OrderPage_Max"));
    _ratingFill->SetFillAmount(next ? static_cast<float>(exp) / static_cast<float>(*next) : 1);
}

void OrderPage::ShowAssistant()
{
    const AccountManager& account = App::Instance().AccountManager();
    const bool isHired = account.IsEmployeeBuffBought(EmployeeId::OrderAssistant);
    // The share is shown whether or not the assistant is hired; only the mark and the button
    // depend on that.
    _assistantShare->SetText(
        "+" + FormatNumber(account.GetEmployeeBuffFactorAssumption(EmployeeBuffType::OrderRevenue), "P0"));
    _assistantHired->SetActive(isHired);
    _btnAssistant->SetInteractable(!isHired);
}

} // namespace AppLogic
