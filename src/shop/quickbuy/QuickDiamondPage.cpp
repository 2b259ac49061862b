/*
 * Shows up to two diamond packs for a shortfall and closes after a purchase in either container.
 * Init collects the packs that have a diamond amount and lets QuickBuyRules choose among them,
 * while OnOpenBefore sets the common pack group by which gacha pages are open.
 */
#include "shop/quickbuy/QuickDiamondPage.h"

#include "app/App.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "shop/GoodsItemManager.h"
#include "shop/GoodsUIContainer.h"
#include "shop/ShopManager.h"
#include "shop/quickbuy/QuickBuyRules.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void QuickDiamondPage::Created()
{
    UIPage::Created();
    const auto close = [this] { CloseSelf(); };
    _btnClose->OnClick(close);
    _btnBgClose->OnClick(close);
    _goodsContainerEnough->purchaseCallback = close;
    _goodsContainerBest->purchaseCallback = close;
}

void QuickDiamondPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    const UIManager& pages = UIManager::Instance();
    _commonPackGroup->SetActive(pages.IsPageOpen(UIPageId::GachaPage) || pages.IsPageOpen(UIPageId::GachaPageV2)
        || pages.IsPageOpen(UIPageId::GachaResultPageV2));
}

void QuickDiamondPage::Init(int64_t requireDiamondAmount)
{
    std::vector<const GoodsItemModel*> packs;
    std::vector<int64_t> amounts;
    for (const GoodsItemModel* pack : App::Instance().ShopManager().DiamondPacks()) {
        // Both lists grow together, so an index into the amounts also finds the pack. Nothing is
        // sorted here: the rule relies on DiamondPacks coming in rising amounts.
        if (const auto diamonds = pack->DiamondAmount()) {
            packs.push_back(pack);
            amounts.push_back(*diamonds);
        }
    }
    // The rule can't take an empty list, so the containers are left untouched.
    if (packs.empty())
        return;

    const auto offers = QuickBuyRules::DiamondPacksToOffer(amounts, requireDiamondAmount);
    _goodsContainerEnough->SetData(packs[offers.Enough]);
    // With amounts 100, 600, 1200 and 2500 and 500 missing, the offers are 600 and 2500.
    _goodsContainerBest->SetData(offers.Best == offers.Enough ? nullptr : packs[offers.Best]); // no pack twice
}

bool QuickDiamondPage::OnMobileNativeBackEvent()
{
    CloseSelf();
    return false;
}

} // namespace AppLogic
