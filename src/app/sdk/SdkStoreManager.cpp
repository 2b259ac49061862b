#include "app/sdk/SdkStoreManager.h"

#include "app/sdk/Phone.h"
#include "platform/core/RunState.h"

#include <map>

namespace AppLogic {

namespace {

struct OpenPurchases {
    std::map<std::string, std::function<void(PurchaseResult)>> BySku;
};

} // namespace

std::string SdkStoreManager::PriceText(std::string_view sku)
{
    return Phone::Get<std::string>("GetPriceText", std::string(sku));
}

void SdkStoreManager::Purchase(std::string_view sku, std::function<void(PurchaseResult)> onResult)
{
    if (!RunState<OpenPurchases>().BySku.try_emplace(std::string(sku), onResult).second)
        return onResult(PurchaseResult::Failed);
    Phone::Call("Purchase", std::string(sku));
}

void SdkStoreManager::OnPurchaseEnd(std::string_view sku, PurchaseResult result)
{
    if (const auto purchase = RunState<OpenPurchases>().BySku.extract(std::string(sku)))
        purchase.mapped()(result);
}

} // namespace AppLogic
