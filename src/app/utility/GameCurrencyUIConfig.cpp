#include "app/utility/GameCurrencyUIConfig.h"

#include <algorithm>
#include <array>

namespace AppLogic {

Sprite* GameCurrencySpriteData::Variant(GameCurrencySpriteType spriteType) const
{
    const std::array variants{&StandardSprite, &ComplexSpriteFew, &ComplexSpriteModerate, &ComplexSpritePlenty};
    const AssetLink<Sprite>& variant = *variants.at(static_cast<size_t>(spriteType));
    return variant.Address().empty() ? StandardSprite.Get() : variant.Get();
}

Sprite* GameCurrencySpriteData::PileFor(double amount) const
{
    const auto reached = std::ranges::count_if(PileFrom, [amount](double least) { return amount >= least; });
    return Variant(std::min(static_cast<GameCurrencySpriteType>(reached), GameCurrencySpriteType::Plenty));
}

} // namespace AppLogic
