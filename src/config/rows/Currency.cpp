/*
 * Looks up the table row and the icon of a currency, and formats amounts for the player. The icon
 * lookup is kept in run state, so SetCurrencySpriteLookup has to run before icons can be found;
 * until then they are null.
 */
#include "config/rows/Currency.h"

#include "config/TableManager.h"
#include "config/rows/GameItems.h"
#include "platform/core/Numbers.h"
#include "platform/core/RunState.h"

namespace cfg {
namespace {

constexpr std::int64_t LeastAmountInMillions = 10'000'000;

struct CurrencySprites {
    CurrencySpriteLookup Lookup = nullptr;
};

} // namespace

void SetCurrencySpriteLookup(CurrencySpriteLookup lookup)
{
    Platform::RunState<CurrencySprites>().Lookup = lookup;
}

const GameCurrency* GameCurrencyNum::GetCurrencyInfo() const
{
    return Vornet::TableManager::Tables().TbGameCurrency.GetByCurrencyType(Type);
}

Platform::Sprite* GameCurrencyNum::GetCurrencySprite(GameCurrencySpriteType variant) const
{
    const CurrencySpriteLookup lookup = Platform::RunState<CurrencySprites>().Lookup;
    return lookup ? lookup(Type, variant) : nullptr;
}

std::string GameCurrencyNum::FormatValue() const
{
    // Tickets are printed as bare digits, without the number format used below.
    if (Type == GameCurrencyType::AdTicket)
        return std::to_string(Num);

    const bool isMoney = Type == GameCurrencyType::Cash || Type == GameCurrencyType::Diamond;
    // 9,999,999 stays in full, 10,000,000 becomes "10.00M" and 12,345,678 becomes "12.35M". Other
    // currencies are never shortened.
    if (isMoney && Num >= LeastAmountInMillions)
        return Platform::FormatNumber(static_cast<double>(Num) / 1e6, "N2") + "M";
    return Platform::FormatNumber(Num, "N0");
}

} // namespace cfg
