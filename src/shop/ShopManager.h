#pragma once

#include "app/Prelude.h"

namespace cfg {
struct GoodsUIContainerInfo;
struct ShopPageCategoryInfo;
struct ShopPageTabInfo;
} // namespace cfg

namespace AppLogic {

struct GoodsItemModel;

struct ShopPageCategoryModel {
    const ShopPageCategoryInfo& Info;
    std::vector<const GoodsUIContainerInfo*> Containers;
};

/// The shop's categories and the packs in them.
class ShopManager {
public:
    void Init();

    // Tabs and categories are by priority, the highest first
    const std::vector<const ShopPageTabInfo*>& Tabs() const { return _tabs; }
    const std::vector<ShopPageCategoryModel>& CategoryModels() const { return _categoryModels; }

    // Of several categories of one kind, the last counts
    std::vector<const GoodsItemModel*> CashPacks() const;
    std::vector<const GoodsItemModel*> DiamondPacks() const;

private:
    template <class Assembly> std::vector<const GoodsItemModel*> PacksIn(std::vector<int> Assembly::* area) const;

    std::vector<ShopPageCategoryModel> _categoryModels;
    std::vector<const ShopPageTabInfo*> _tabs;
};

} // namespace AppLogic
