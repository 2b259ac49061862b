/*
 * Reads the shop's structure from the tables once, in Init: the tabs, and the categories with
 * their containers. The pack getters then search those categories for an assembly of their kind
 * and have GoodsItemManager turn its ids into models. Before Init they find nothing, and a second
 * Init would append every category again.
 */
#include "shop/ShopManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/ShopPages.h"
#include "shop/GoodsItemManager.h"

#include <algorithm>

namespace AppLogic {

// Inserting at the upper bound keeps rows of equal priority in table order: priorities 1, 3, 3
// come out as 3, 3, 1. The result points into the table, which must outlive it.
template <class Table> static auto RowsByPriority(const Table& table)
{
    using Row = std::remove_cvref_t<decltype(table.DataList().front())>;
    std::vector<const Row*> rows;
    for (const auto& row : table.DataList())
        rows.insert(std::ranges::upper_bound(rows, row.Priority, std::greater(), &Row::Priority), &row);
    return rows;
}

static std::vector<int> ContainerIdsOf(const ShopCategoryAssembleTemplate& assembly)
{
    if (const auto* cash = assembly.As<CategoryAssembleTemplate_Cash>())
        return cash->CashAreaUIContainerList;
    if (const auto* diamonds = assembly.As<CategoryAssembleTemplate_Diamond>()) {
        std::vector<int> ids = diamonds->HeadAreaUIContainerList;
        std::ranges::copy(diamonds->DiamondAreaUIContainerList, std::back_inserter(ids));
        return ids;
    }
    // Whatever is neither cash nor diamonds must be a plain list, as the cast is not checked.
    return assembly.As<CategoryAssembleTemplate_List>()->GoodsUIContainerList;
}

void ShopManager::Init()
{
    const Tables& tables = TableManager::Tables();
    _tabs = RowsByPriority(tables.TbShopPageTab);
    for (const ShopPageCategoryInfo* info : RowsByPriority(tables.TbShopPageCategory)) {
        _categoryModels.push_back({*info, {}});
        for (const int id : ContainerIdsOf(*info->AssembleTemplate)) {
            // An id without a row is skipped, so a category may end up with fewer containers than
            // it names.
            if (const GoodsUIContainerInfo* container = tables.TbGoodsUIContainer.GetOrDefault(id))
                _categoryModels.back().Containers.push_back(container);
        }
    }
}

template <class Assembly>
std::vector<const GoodsItemModel*> ShopManager::PacksIn(std::vector<int> Assembly::* area) const
{
    // Stays empty when no category is of this kind; otherwise each match replaces the one before.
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

// Takes the diamond area alone, without the head area that ContainerIdsOf puts before it.
std::vector<const GoodsItemModel*> ShopManager::DiamondPacks() const
{
    return PacksIn(&CategoryAssembleTemplate_Diamond::DiamondAreaUIContainerList);
}

} // namespace AppLogic
