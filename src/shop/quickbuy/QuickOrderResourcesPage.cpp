/*
 * Sells a list of missing order resources as one bundle for diamonds. SetData stores the list,
 * shows a cell for each entry and derives a single price from the summed amounts. OnBtnBuyClick
 * charges that price and grants the same stored list, so SetData has to come before a purchase.
 */
#include "shop/quickbuy/QuickOrderResourcesPage.h"

#include "app/App.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "platform/core/Numbers.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "records/RecordTransaction.h"
#include "shop/quickbuy/DiamondPayment.h"
#include "shop/quickbuy/QuickBuyConfig.h"

namespace AppLogic {

void OrderResourcesItem::SetData(const GameCurrencyNum& resource)
{
    Icon->SetSprite(resource.GetCurrencySprite());
    Value->SetText(FormatUtility::FormatNumber(static_cast<double>(resource.Num)));
}

void QuickOrderResourcesPage::Created()
{
    UIPage::Created();
    _btnClose->OnClick([this] { CloseSelf(); });
    _btnBgClose->OnClick([this] { CloseSelf(); });
    _btnBuy->OnClick([this] { OnBtnBuyClick(); });
}

void QuickOrderResourcesPage::SetData(std::vector<GameCurrencyNum> requireOrderResourcesList)
{
    _requireOrderResourcesList = std::move(requireOrderResourcesList);
    ShowResources();

    int64_t total = 0;
    for (const GameCurrencyNum& resource : _requireOrderResourcesList)
        total += resource.Num;
    // Only the amounts count, not the resource types, and a fraction is rounded up: 7 items at 0.5
    // diamonds each come to 3.5 and cost 4.
    _requireDiamondAmount =
        Ceiling<int64_t>(QuickBuyConfig::Instance().DiamondsRequiredPerItem * static_cast<float>(total));
    _textCostDiamind->SetText(FormatUtility::FormatDiamond(_requireDiamondAmount));
}

void QuickOrderResourcesPage::ShowResources()
{
    SceneObject& root = _rectItemRoot->Object();
    const size_t count = _requireOrderResourcesList.size();
    // Cells are only ever added. Those left from a longer list are kept for reuse and switched off
    // below.
    while (root.Children().size() < count)
        Host::Current().Scenes().Copy(*_cellTemplate, &root);

    // The index advances only when a cell is filled, so it stops at the count and all later cells
    // turn inactive.
    for (size_t i = 0; SceneObject * cell : root.Children()) {
        cell->SetActive(i < count);
        // More than three cells are shrunk to 0.9; the scale is set each time because reused cells
        // may still carry the other one.
        cell->SetLocalScale(Vec3(count > 3 ? 0.9f : 1));
        if (i < count)
            cell->Get<OrderResourcesItem>()->SetData(_requireOrderResourcesList[i++]);
    }
    // The layout is rebuilt once, after the cells have their final state, scale and content.
    RebuildNow(*_rectItemRoot);
}

void QuickOrderResourcesPage::OnBtnBuyClick()
{
    if (!HasDiamondsOrOffersMore(_requireDiamondAmount))
        return;

    // Covers the payment and all the grants, as it lives until the function returns.
    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    PayDiamonds(_requireDiamondAmount, "quick_completion_goods");
    // Each resource gets its own icon flight, straight after it has been added.
    for (const GameCurrencyNum& resource : _requireOrderResourcesList) {
        GameCurrencyUtility::Add(resource);
        App::Instance().CurrencyEffectHelper->FlyItem(resource.Type);
    }
    CloseSelf();
}

bool QuickOrderResourcesPage::OnMobileNativeBackEvent()
{
    CloseSelf();
    return false;
}

} // namespace AppLogic
