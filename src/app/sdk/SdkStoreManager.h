#pragma once

#include "app/Prelude.h"

#include <functional>
#include <string>
#include <string_view>

namespace AppLogic {

enum class PurchaseResult { Succeeded, Cancelled, Failed };

/// The phone's store: price labels, and purchases for real money.
class SdkStoreManager {
public:
    static std::string PriceText(std::string_view sku); // like "USD 1.99"

    /// Until the store answers, or has been silent for a minute. A later answer still counts.
    static bool IsPurchasing();
    /// `onResult` runs at most once, in a later frame; at once, as failed, while another purchase is being paid.
    static void Purchase(std::string_view sku, std::function<void(PurchaseResult)> onResult);

    static void OnPurchaseEnd(std::string_view sku, PurchaseResult result);
};

} // namespace AppLogic
