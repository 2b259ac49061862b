/*
 * Runs store purchases through the phone and matches each answer to its caller by sku. Open
 * purchases are kept with the latest in front; silence for PatienceSeconds lets a new one start
 * but doesn't remove the old entry, so a late answer still finds its callback.
 */
#include "app/sdk/SdkStoreManager.h"

#include "app/sdk/Phone.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/core/RunState.h"

#include <algorithm>
#include <vector>

namespace AppLogic {

namespace {

constexpr double PatienceSeconds = 60;

struct OpenPurchase {
    std::string Sku;
    double StartTime = 0;
    std::function<void(PurchaseResult)> OnResult;
};

std::vector<OpenPurchase>& OpenPurchases() // the latest first
{
    return RunState<std::vector<OpenPurchase>>();
}

} // namespace

std::string SdkStoreManager::PriceText(std::string_view sku)
{
    return Phone::Get<std::string>("GetPriceText", std::string(sku));
}

bool SdkStoreManager::IsPurchasing()
{
    // Only the latest needs checking, since a new purchase is accepted only once the one before
    // has timed out. Started at 100, it blocks at 159 but no longer at 160.
    return !OpenPurchases().empty() && AppTimeUtil::GetNow() - OpenPurchases().front().StartTime < PatienceSeconds;
}

void SdkStoreManager::Purchase(std::string_view sku, std::function<void(PurchaseResult)> onResult)
{
    if (IsPurchasing())
        return onResult(PurchaseResult::Failed);
    // Recorded before the phone is called, so the answer can find it.
    OpenPurchases().insert(OpenPurchases().begin(), {std::string(sku), AppTimeUtil::GetNow(), std::move(onResult)});
    Phone::Call("Purchase", std::string(sku));
}

void SdkStoreManager::OnPurchaseEnd(std::string_view sku, PurchaseResult result)
{
    // With two open purchases of one sku, the later one is found first. An unknown sku is ignored.
    const auto purchase = std::ranges::find(OpenPurchases(), sku, &OpenPurchase::Sku);
    if (purchase == OpenPurchases().end())
        return;
    // The callback is moved out and the entry erased before it runs, because it may start another
    // purchase and change the vector.
    const auto onResult = std::move(purchase->OnResult);
    OpenPurchases().erase(purchase);
    onResult(result);
}

} // namespace AppLogic
