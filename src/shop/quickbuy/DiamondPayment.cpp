/*
 * Splits a diamond payment into a check and a charge. PayDiamonds does not look at the balance
 * itself, so callers should go on to it only after HasDiamondsOrOffersMore has returned true.
 */
#include "shop/quickbuy/DiamondPayment.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {

bool HasDiamondsOrOffersMore(int64_t amount)
{
    const AccountManager& account = App::Instance().AccountManager();
    if (account.CheckCurrencyCost(GameCurrencyType::Diamond, amount))
        return true;
    // With 30 diamonds and a price of 100, the page opens for 70.
    GameMessageManager::OpenQuickDiamondPage(amount - account.GetCurrency(GameCurrencyType::Diamond));
    return false;
}

void PayDiamonds(int64_t amount, std::string_view analyticsSource)
{
    App::Instance().AccountManager().CostCurrency(GameCurrencyType::Diamond, amount);
    if (!analyticsSource.empty())
        AnalyticsManager::OnGemConsume(analyticsSource, amount);
}

} // namespace AppLogic
