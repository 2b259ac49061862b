#include "app/utility/GameCurrencyUIConfig.h"

#include <array>

namespace AppLogic {

Sprite* GameCurrencySpriteData::Variant(GameCurrencySpriteType spriteType) const
{
    const std::array variants{&StandardSprite, &ComplexSpriteFew, &ComplexSpriteModerate, &ComplexSpritePlenty};
    const AssetLink<Sprite>& variant = *variants.at(static_cast<size_t>(spriteType));
    return variant.Address().empty() ? StandardSprite.Get() : variant.Get();
}

} // namespace AppLogic
