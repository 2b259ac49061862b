#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"

#include <vector>

namespace AppLogic::GachaV2 {

enum class GachaPaymentMethod : int { FreeOfChargeAdsPay, AdsPay, GameCurrency, Score };

/// One opening.
struct GachaSlotCinematicData {
    int RewardItemId = 0; // the aircraft
    bool IsNew = false; // otherwise its refund was paid
    GameCurrencyNum FinalExtraReward;
};

/// What a box has given. It is granted and saved before anybody sees it.
struct GachaProcessData {
    int GachaModelID = 0; // the pool
    std::vector<GachaSlotCinematicData> SlotDatas;
    bool IsTenGacha = false;
    std::vector<GameCurrencyNum> FinalExtraRewards; // of a ten-opening, summed by currency
    bool IsScoreGacha = false;
};

} // namespace AppLogic::GachaV2
