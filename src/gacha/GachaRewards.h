#pragma once

#include "app/Prelude.h"
#include "config/rows/Gacha.h"

#include <string_view>

namespace AppLogic {

AircraftQualityType QualityOfAircraft(int aircraftId);
bool IsNewAircraft(int aircraftId);

GameCurrencyNum RollExtraReward(const GachaExtraRewardInfo& info);

/// One drawn aircraft with what comes with it.
struct GachaReward {
    int AircraftId = 0;
    const GachaDuplicateRefundInfo* Refund = nullptr; // in place of an aircraft that is owned
    GameCurrencyNum Extra;

    /// The sources are for analytics. A new aircraft isn't reported without one.
    void Grant(std::string_view aircraftSource, std::string_view currencySource) const;
};

void PopGachaRewardDialog(int aircraftId, bool hasDuplicateRefund, GameCurrencyNum extraReward);

} // namespace AppLogic
