#include "shop/ShopManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/ShopPages.h"
#include "shop/GoodsItemManager.h"

namespace AppLogic {

void ShopManager::Init()
{
    for (const ShopPageCategoryInfo& info : TableManager::Tables().TbShopPageCategory.DataList())
        _categoryModels.push_back({info});
}

template <class Assembly>
std::vector<const GoodsItemModel*> ShopManager::PacksIn(std::vector<int> Assembly::* area) const
{
    std::span<const int> goodsIds;
    for (const ShopPageCategoryModel& category : CategoryModels()) {
        if (const auto* assembly = category.Info.AssembleTemplate->As<Assembly>())
            goodsIds = assembly->*area;
    }
    return App::Instance().GoodsItemManager().ModelsOf(goodsIds);
}

std::vector<const GoodsItemModel*> ShopManager::CashPacks() const
{
    return PacksIn(&CategoryAssembleTemplate_Cash::CashAreaUIContainerList);
}

std::vector<const GoodsItemModel*> ShopManager::DiamondPacks() const
{
    return PacksIn(&CategoryAssembleTemplate_Diamond::DiamondAreaUIContainerList);
}

} // namespace AppLogic
