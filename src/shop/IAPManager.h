#pragma once

#include "app/Prelude.h"
#include "config/enums/GoodsEnums.h"

#include <functional>

namespace AppLogic {

/// The store's products by their ids in `TbIAP`: price labels and payment.
class IAPManager {
public:
    // Prices are "..." while the store names none
    std::string GetPriceStr(IAPID product) const;
    std::string GetOriginalPriceStr(IAPID product, float discountPercent) const;

    /// The table's price in dollars, for a store that has no list of its own. Empty for an unknown product.
    static std::string ListPriceText(std::string_view sku);

    /// `onPaid` runs in a later frame, and only when the store has taken the money. A failure is told in a toast.
    void Purchase(IAPID product, std::function<void()> onPaid) const;
};

} // namespace AppLogic
