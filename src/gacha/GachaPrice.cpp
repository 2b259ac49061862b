/*
 * Splits the price of a draw into the dedicated currency the player holds and a second currency
 * for the shortfall, then checks or pays those lines together. A price reflects the balance at the
 * moment it is built, so it must be built anew once the balance has changed.
 */
#include "gacha/GachaPrice.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "platform/core/Numbers.h"
#include "ui/messages/GameMessageManager.h"

#include <algorithm>

namespace AppLogic {

using enum GameCurrencyType;

bool IsWrench(GameCurrencyType type)
{
    return type == Wrench || type == SliverWrench || type == GoldenWrench;
}

GachaPrice GachaPrice::Of(GameCurrencyNum dedicatedPrice, GameCurrencyNum exchangePrice, int discount)
{
    // A negative balance counts as none, so it can't enlarge the shortfall.
    const int64_t held = std::max<int64_t>(App::Instance().AccountManager().GetCurrency(dedicatedPrice.Type), 0);
    if (held >= dedicatedPrice.Num)
        return {.Lines = {dedicatedPrice}};

    GachaPrice price;
    if (held > 0)
        price.Lines.push_back({dedicatedPrice.Type, held});
    // With a price of 10, 4 held and an exchange price of 50, the 6 missing cost 300. A discount
    // of 50 makes that 150, rounded down if need be; the 4 held are paid in full.
    int64_t cost = (dedicatedPrice.Num - held) * exchangePrice.Num;
    if (discount < NoDiscount) {
        price.Discount = std::max(discount, 0);
        price.NormalCurrencyOriginPrice = cost;
        cost = Floor<int64_t>(static_cast<float>(*price.Discount) / 100 * static_cast<float>(cost));
    }
    price.Lines.push_back({exchangePrice.Type, cost});
    return price;
}

int64_t GachaPrice::Diamonds() const
{
    const auto line = std::ranges::find(Lines, Diamond, &GameCurrencyNum::Type);
    return line == Lines.end() ? 0 : line->Num;
}

int64_t GachaPrice::Wrenches() const
{
    const auto line = std::ranges::find_if(Lines, IsWrench, &GameCurrencyNum::Type);
    return line == Lines.end() ? 0 : line->Num;
}

bool GachaPrice::CheckOrOfferDiamonds() const
{
    if (GameCurrencyUtility::Check(Lines))
        return true;
    // A shortage of any other currency opens no offer.
    if (const int64_t missing = Diamonds() - App::Instance().AccountManager().GetCurrency(Diamond); missing > 0)
        GameMessageManager::OpenQuickDiamondPage(missing);
    return false;
}

void GachaPrice::Pay(std::string_view diamondSource, std::string_view wrenchSource) const
{
    for (const GameCurrencyNum& line : Lines) {
        GameCurrencyUtility::Cost(line);
        if (line.Type == Diamond)
            AnalyticsManager::OnGemConsume(diamondSource, line.Num);
        else if (IsWrench(line.Type))
            AnalyticsManager::OnWrenchgetConsume(wrenchSource, line.Type, line.Num);
    }
}

} // namespace AppLogic
