#pragma once

#include "app/Prelude.h"

namespace AppLogic {

struct GoodsItemModel;

/// The shop's categories, as far as the quick-buy pages read them. Of several of one kind, the last counts.
class ShopManager {
public:
    void Init();

    std::vector<const GoodsItemModel*> CashPacks() const;
    std::vector<const GoodsItemModel*> DiamondPacks() const;

private:
    std::vector<int> _cashPackIds, _diamondPackIds;
};

} // namespace AppLogic
