#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"

#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace AppLogic {

enum class RoundNumbersType { Round, Ceil, Floor }; // Round takes halves to the even amount

/// Checks, pays and grants the amounts that tables name, with an optional multiple.
class GameCurrencyUtility {
public:
    /// None for a currency without icons.
    static Sprite* GetCurrencySprite(
        GameCurrencyType type, GameCurrencySpriteType spriteType = GameCurrencySpriteType::Standard);

    /// Multiplies in single precision, so about seven digits hold.
    static void RoundNumbers(GameCurrencyNum& num, float multiple, RoundNumbersType mode);

    static bool Check(
        GameCurrencyNum cost, std::optional<float> multiple = {}, RoundNumbersType mode = RoundNumbersType::Round);
    /// Every cost that can't be paid is appended to `outFailedList`.
    static bool Check(std::span<const GameCurrencyNum> costs, std::vector<GameCurrencyNum>* outFailedList = nullptr);
    static void Cost(
        GameCurrencyNum cost, std::optional<float> multiple = {}, RoundNumbersType mode = RoundNumbersType::Round);
    /// With a source, the gain is reported to analytics.
    static void Add(GameCurrencyNum gain, std::optional<float> multiple = {},
        RoundNumbersType mode = RoundNumbersType::Round, bool isSendMessage = true,
        std::string_view dataAnalysisSource = {});
    static void ReportGain(std::string_view source, GameCurrencyNum gain);
};

} // namespace AppLogic
