/*
 * Turns product ids into price labels and takes payments through the store. Labels are the store's
 * own text, or a placeholder when that is empty, and the price before a discount is worked back
 * from the same text. A purchase goes to the store first; only its success starts BookPayment,
 * which books the revenue and then runs the caller's callback.
 */
#include "shop/IAPManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/sdk/SdkStoreManager.h"
#include "config/TableManager.h"
#include "config/rows/Goods.h"
#include "platform/tasks/Running.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/messages/GameMessageManager.h"

#include <fmt/format.h>

#include <cmath>
#include <sstream>

namespace AppLogic {

// Also a marker: GetOriginalPriceStr compares with it to know that there is no number to read.
static constexpr std::string_view NoPrice = "...";

std::string IAPManager::GetPriceStr(IAPID product) const
{
    const std::string price =
        SdkStoreManager::PriceText(TableManager::Tables().TbIAP.Get(product).SKUAndroidGooglePlay);
    return price.empty() ? std::string(NoPrice) : price;
}

std::string IAPManager::GetOriginalPriceStr(IAPID product, float discountPercent) const
{
    std::string price = GetPriceStr(product);
    if (price == NoPrice)
        return price;
    // Reading the number would stop at a comma and take 15,000.00 for 15.
    std::erase(price, ','); // "IDR 15,000.00"

    std::string currency;
    double amount = 0;
    std::istringstream(price) >> currency >> amount;
    // "USD 7.50" at 25 percent gives 7.50 / 0.75, so 1000 cents and "USD 10.00". The discount must
    // stay below 100, or the divisor is zero.
    const double cents = std::nearbyint(amount / ((100.0 - discountPercent) / 100) * 100);
    return fmt::format("{} {:.2f}", currency, cents / 100);
}

std::string IAPManager::ListPriceText(std::string_view sku)
{
    for (const IAPItemInfo& info : TableManager::Tables().TbIAP.DataList()) {
        if (info.SKUAndroidGooglePlay == sku)
            return fmt::format("USD {:.2f}", info.PriceHub);
    }
    return {};
}

static Task<> BookPayment(const IAPItemInfo& product, std::function<void()> onPaid)
{
    co_await SimManager::UntilLevelIsValid();
    TutorialManager::Instance().EndRunningGuide(); // it would hold back the save

    // Declared before the revenue and the callback, so that both fall within its lifetime.
    RecordTransaction transaction(ETransactionName::GoodsItemPurchase, /*isEssential=*/true);
    App::Instance().AccountManager().AddIapRevenue(product.PriceHub);
    onPaid();
}

void IAPManager::Purchase(IAPID product, std::function<void()> onPaid) const
{
    const IAPItemInfo& info = TableManager::Tables().TbIAP.Get(product);
    // The row is held by reference and must outlive the store's answer. A result other than these
    // two ends without a word to the player.
    SdkStoreManager::Purchase(info.SKUAndroidGooglePlay, [&info, onPaid = std::move(onPaid)](PurchaseResult result) {
        if (result == PurchaseResult::Succeeded)
            Start(BookPayment(info, onPaid));
        else if (result == PurchaseResult::Failed)
            GameMessageManager::AddHintToast({.DescriptionIdt = "Ui_HintToast_PayFailed"});
    });
}

} // namespace AppLogic
