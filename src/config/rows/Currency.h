#pragma once

#include "config/enums/CurrencyEnums.h"
#include "platform/core/Fields.h"

#include <cstdint>
#include <string>

namespace Platform {
class Sprite;
}

namespace cfg {

struct GameCurrency;

/// An amount of one currency: a price, a cost or a reward.
struct GameCurrencyNum {
    GameCurrencyType Type{};
    std::int64_t Num = 0;

    /// None when the currency table has no such kind.
    const GameCurrency* GetCurrencyInfo() const;
    /// None when the kind has no icons.
    Platform::Sprite* GetCurrencySprite(GameCurrencySpriteType variant = GameCurrencySpriteType::Standard) const;
    /// The amount as the player reads it: "9,999,999", "12.35M".
    std::string FormatValue() const;

    friend bool operator==(const GameCurrencyNum&, const GameCurrencyNum&) = default;

    template <class F> void Fields(F& f) { FIELDS(f, Type, Num); }
};

/// The icons belong to the game, which hands in their lookup at start.
using CurrencySpriteLookup = Platform::Sprite* (*)(GameCurrencyType, GameCurrencySpriteType);
void SetCurrencySpriteLookup(CurrencySpriteLookup lookup);

} // namespace cfg
