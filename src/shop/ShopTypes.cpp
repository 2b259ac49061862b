#include "shop/ShopTypes.h"

#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsUIContainer.h"
#include "shop/ShopPages.h"
#include "shop/ShopUIConfig.h"

namespace AppLogic {

void RegisterShopTypes(Types& types)
{
    types.Add<ShopUIConfig, ShopPage, CDKeyPop>();
    types.Add<GoodsUIContainer_CashPurchase, GoodsUIContainer_DiamondPurchase>();
}

} // namespace AppLogic
