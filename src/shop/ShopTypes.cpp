#include "shop/ShopTypes.h"

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/ScrollView.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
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
#include "ui/pieces/TabBar.h"

namespace AppLogic {

void RegisterShopTypes(Types& types)
{
    types.Add<ShopUIConfig, ShopPage, ShopIconButton, GoodsItemPopCommomPage, CDKeyPop, ShelfRows,
        DailySpecialOffersPage>();
    types.Add<GoodsUIContainer_CashPurchase, GoodsUIContainer_DiamondPurchase, GoodsUIContainer_Pack>();
    types.Add<QuickBuyConfig, QuickCashPage, QuickDiamondPage, QuickOrderResourcesPage, OrderResourcesItem,
        ExternalDisplayShopPackContainer>();
}

} // namespace AppLogic
