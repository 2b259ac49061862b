/*
 * Introduces one manager and offers the hire. SetData must come before a click or a leave, since
 * both read _employee. There are two ways out: a started purchase closes the page directly, while
 * Leave tells EmployeeManager of the decline first.
 */
#include "orders/employees/EmployeeInfoPage.h"

#include "app/App.h"
#include "config/rows/Employees.h"
#include "config/rows/Goods.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

void EmployeeInfoPage::Created()
{
    StatePage::Created();
    OnClickWithSound(*_btnHire->Btn, [this] { OnHireClick(); });
}

void EmployeeInfoPage::SetData(const EmployeeActorInfo& employee)
{
    _employee = &employee;
    _card->SetData(employee);
    _jobTitle->SetText(UiUtility::GetText(employee.JobTitleIDT));
    _name->SetText(UiUtility::GetText(employee.NameIDT));
    _jobDesc->SetText(UiUtility::GetText(employee.JobDescIDT));

    const GoodsItemInfo& goods = *employee.GoodsItemId_Ref;
    // The payment type decides which optional must be filled: IAPId for a store price,
    // ExchangeCost for the others.
    if (goods.PaymentType == GoodsPaymentType::IAP)
        _btnHire->ShowStorePrice(App::Instance().IAPManager().GetPriceStr(goods.IAPId.value()));
    else
        _btnHire->Show(goods.ExchangeCost.value());
}

void EmployeeInfoPage::OnHireClick()
{
    if (App::Instance().GoodsItemManager().StartPurchaseGoodsItem(_employee->GoodsItemId, /*showRewardsDialog=*/true))
        StatePage::Leave();
}

void EmployeeInfoPage::Leave()
{
    App::Instance().EmployeeManager().Decline(_employee->Id);
    StatePage::Leave();
}

} // namespace AppLogic
