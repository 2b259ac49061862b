#pragma once

#include "app/Prelude.h"

namespace cfg {
struct ShopPageCategoryInfo;
}

namespace AppLogic {

struct GoodsItemModel;

struct ShopPageCategoryModel {
    const ShopPageCategoryInfo& Info;
};

/// The shop's categories and the packs in them.
class ShopManager {
public:
    void Init();

    const std::vector<ShopPageCategoryModel>& CategoryModels() const { return _categoryModels; }

    // Of several categories of one kind, the last counts
    std::vector<const GoodsItemModel*> CashPacks() const;
    std::vector<const GoodsItemModel*> DiamondPacks() const;

private:
    template <class Assembly> std::vector<const GoodsItemModel*> PacksIn(std::vector<int> Assembly::* area) const;

    std::vector<ShopPageCategoryModel> _categoryModels;
};

} // namespace AppLogic
