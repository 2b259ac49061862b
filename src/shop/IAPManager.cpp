#include "shop/IAPManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/sdk/SdkStoreManager.h"
#include "config/TableManager.h"
#include "config/rows/Goods.h"
#include "ui/messages/GameMessageManager.h"

#include <fmt/format.h>

namespace AppLogic {

std::string IAPManager::GetPriceText(IAPID product) const
{
    return SdkStoreManager::PriceText(TableManager::Tables().TbIAP.Get(product).SKUAndroidGooglePlay);
}

std::string IAPManager::ListPriceText(std::string_view sku)
{
    for (const IAPItemInfo& info : TableManager::Tables().TbIAP.DataList()) {
        if (info.SKUAndroidGooglePlay == sku)
            return fmt::format("USD {:.2f}", info.PriceHub);
    }
    return {};
}

void IAPManager::Purchase(IAPID product, std::function<void()> onPaid) const
{
    const IAPItemInfo& info = TableManager::Tables().TbIAP.Get(product);
    SdkStoreManager::Purchase(info.SKUAndroidGooglePlay, [&info, onPaid = std::move(onPaid)](PurchaseResult result) {
        if (result == PurchaseResult::Succeeded) {
            App::Instance().AccountManager().AddIapRevenue(info.PriceHub);
            onPaid();
        } else if (result == PurchaseResult::Failed) {
            GameMessageManager::AddHintToast({.DescriptionIdt = "Ui_HintToast_PayFailed"});
        }
    });
}

} // namespace AppLogic
