#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/pictures/Sprite.h"

namespace AppLogic {

/// A currency's plain icon, and piles of three sizes.
struct GameCurrencySpriteData {
    AssetLink<Sprite> StandardSprite;
    AssetLink<Sprite> ComplexSpriteFew;
    AssetLink<Sprite> ComplexSpriteModerate;
    AssetLink<Sprite> ComplexSpritePlenty;
    std::vector<double> PileFrom; // the least amount for each of the piles

    /// A pile that is left out shows the plain icon.
    Sprite* Variant(GameCurrencySpriteType spriteType) const;
    Sprite* PileFor(double amount) const;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, StandardSprite, ComplexSpriteFew, ComplexSpriteModerate, ComplexSpritePlenty, PileFrom);
    }
};

struct GameCurrencyUIConfig final : GameConfig<GameCurrencyUIConfig> {
    OrderedMap<GameCurrencyType, GameCurrencySpriteData> CurrencySpriteDict;

    template <class F> void Fields(F& f) { FIELDS(f, CurrencySpriteDict); }
};

} // namespace AppLogic
