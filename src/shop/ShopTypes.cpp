/*
 * Adds the shop's pages, containers, configs and small components to the type registry it is
 * handed. A new class of this kind goes into one of the lists, and its header must be included
 * here, because Add takes the classes themselves as template arguments.
 */
#include "shop/ShopTypes.h"

#include "platform/content/Types.h"
#include "shop/CDKeyPop.h"
#include "shop/DailySpecialOffersPage.h"
#include "shop/ExternalDisplayShopPackContainer.h"
#include "shop/GoodsUIContainer.h"
#include "shop/GoodsUIContainer_Pack.h"
#include "shop/ShelfRows.h"
#include "shop/ShopIconButton.h"
#include "shop/ShopPages.h"
#include "shop/ShopUIConfig.h"
#include "shop/quickbuy/QuickBuyConfig.h"
#include "shop/quickbuy/QuickCashPage.h"
#include "shop/quickbuy/QuickDiamondPage.h"
#include "shop/quickbuy/QuickOrderResourcesPage.h"

namespace AppLogic {

void RegisterShopTypes(Types& types)
{
    types.Add<ShopUIConfig, ShopPage, ShopIconButton, GoodsItemPopCommomPage, CDKeyPop, ShelfRows,
        DailySpecialOffersPage>();
    // The shared base GoodsUIContainer is not listed, only the kinds built on it.
    types.Add<GoodsUIContainer_CashPurchase, GoodsUIContainer_DiamondPurchase, GoodsUIContainer_Pack>();
    types.Add<QuickBuyConfig, QuickCashPage, QuickDiamondPage, QuickOrderResourcesPage, OrderResourcesItem,
        ExternalDisplayShopPackContainer>();
}

} // namespace AppLogic
