#include "shop/ShopManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/ShopPages.h"
#include "shop/GoodsItemManager.h"

namespace AppLogic {

void ShopManager::Init()
{
    for (const ShopPageCategoryInfo& category : TableManager::Tables().TbShopPageCategory.DataList()) {
        if (const auto* cash = category.AssembleTemplate->As<CategoryAssembleTemplate_Cash>())
            _cashPackIds = cash->CashAreaUIContainerList;
        if (const auto* diamonds = category.AssembleTemplate->As<CategoryAssembleTemplate_Diamond>())
            _diamondPackIds = diamonds->DiamondAreaUIContainerList;
    }
}

std::vector<const GoodsItemModel*> ShopManager::CashPacks() const
{
    return App::Instance().GoodsItemManager().ModelsOf(_cashPackIds);
}

std::vector<const GoodsItemModel*> ShopManager::DiamondPacks() const
{
    return App::Instance().GoodsItemManager().ModelsOf(_diamondPackIds);
}

} // namespace AppLogic
