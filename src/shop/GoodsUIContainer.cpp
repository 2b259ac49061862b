#include "shop/GoodsUIContainer.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "sim/SimManager.h"
#include "ui/pieces/Shortage.h"

namespace AppLogic {

void GoodsUIContainer::Created()
{
    Component::Created();
    btnPurchase->OnClick([this] { OnPurchaseClick(); });
}

void GoodsUIContainer::Enabled()
{
    Component::Enabled();
    Listen<AccountManager::CurrencyChangedEvent>([this] { MarkPrice(); });
    MarkPrice();
}

void GoodsUIContainer::SetData(const GoodsItemModel* goods)
{
    _goods = goods;
    Object().SetActive(goods != nullptr);
    if (!goods)
        return;

    const App& app = App::Instance();
    const GoodsItemInfo& info = goods->Info;
    const std::optional<int64_t> amount = AmountOf(*goods);
    textName->SetText(UiUtility::GetText(info.NameIdt));
    textAmount->Object().SetActive(amount.has_value());
    textAmount->SetText(FormatUtility::FormatMoney(amount.value_or(0)));
    textPrice->SetText(info.PaymentType == GoodsPaymentType::IAP ? app.IAPManager().GetPriceStr(info.IAPId.value())
                                                                 : info.ExchangeCost.value().FormatValue());
    MarkPrice();
    btnPurchase->SetInteractable(amount != 0 && goods->IsAvailable());
    ShowDetails(*goods);
}

void GoodsUIContainer::MarkPrice() const
{
    if (_goods && _goods->Info.PaymentType == GoodsPaymentType::Exchange)
        MarkShortage(*textPrice, !GameCurrencyUtility::Check(_goods->Info.ExchangeCost.value()));
}

bool GoodsUIContainer::IsComingBack(const GoodsItemModel& goods) const
{
    return goods.Info.ReplenishType == GoodsReplenishType::Everyday;
}

void GoodsUIContainer::OnPurchaseClick()
{
    if (!_goods)
        return;
    AudioManager::PlaySound(AudioClipName::ClickUI);
    const auto onPurchased = [container = Ref(*this)] {
        if (container && container->purchaseCallback)
            container->purchaseCallback();
    };
    const bool isPaidAtOnce = _goods->Info.PaymentType == GoodsPaymentType::Exchange;
    if (App::Instance().GoodsItemManager().StartPurchaseGoodsItem(_goods->Id(), /*showRewardsDialog=*/true, onPurchased)
        && isPaidAtOnce)
        onPurchased();
}

std::optional<int64_t> GoodsUIContainer_CashPurchase::AmountOf(const GoodsItemModel& goods) const
{
    return App::Instance().SimManager().EvaluateDynamicCashByRealTime(goods.CashMinutes().value_or(0));
}

std::optional<int64_t> GoodsUIContainer_DiamondPurchase::AmountOf(const GoodsItemModel& goods) const
{
    return goods.DiamondAmount().value_or(0);
}

} // namespace AppLogic
